/*
 * Picks and plays the blast of a destroyed special, and decides how the piece itself goes.
 * destroyBomb fills a Finish with the delay of the boost, then offers the piece to the pair,
 * rainbow, potion and line handlers in turn; the first that takes it plays its effects and may
 * change the Finish. finishBomb then turns the Finish into a push of the board and a tween on the
 * way of the piece. The line and pair handlers mostly describe their effect as a Blast, which play
 * shows now or later.
 */
#include "game/canvas/BlastEffects.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "game/canvas/Beam.h"
#include "game/canvas/EffectsContent.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectBoomStar.h"
#include "game/gameObjects/GameObjectCheescake.h"
#include "game/gameObjects/GameObjectColorBomb9.h"
#include "game/gameObjects/GameObjectColorBomb9Mini.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombX.h"
#include "game/gameObjects/GameObjectColorBombXMini.h"
#include "game/gameObjects/GameObjectPotion.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "otherutils/Utils.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

// Seconds
constexpr double FINISH_TIME = 0.3;
// A diamond bomb boils before its blast rolls out.
constexpr double DIAMOND_BOIL_TIME = 0.6;
constexpr double RAINBOW_DELAY = 0.8;

// The colour of a cheesecake's ray starts at 3, to the right, and turns by an eighth with each state.
constexpr int CHEESECAKE_RIGHT = 3;
constexpr double CHEESECAKE_TURN = 45;

// Boom stars have a colour but aren't reached by the first cast, so they are asked apart. A piece
// without a colour gives 0, which playLightnings takes as no colour.
int colorOf(const GameObject& piece)
{
    if (auto* colored = dynamic_cast<const GameColorObject*>(&piece))
        return colored->getColor();
    auto* star = dynamic_cast<const GameObjectBoomStar*>(&piece);
    return star ? star->getColor() : 0;
}

// When a boost reaches the special.
double delayOf(int combinationType)
{
    switch (combinationType) {
    case CombinationType::BOOST_REMOVE_BY_COLOR:
        return 1.2;
    case CombinationType::BOOST_REMOVE_ONE:
        return 0.5;
    case CombinationType::BOOST_REMOVE_ROW:
    case CombinationType::BOOST_REMOVE_COL:
        return 0.7;
    default:
        return 0;
    }
}

// Takes degrees, as a Blast does, and turns them into radians for the clip. The effects layer may
// give no clip back, and then there is nothing to turn.
void playClip(EffectsContent& effects, Ref<ClipAnim> clip, const Position& position, double angle = 0)
{
    if (ClipAnim* playing = effects.playAnimationClip(std::move(clip), position))
        playing->setRotation(MathExt::getRadians(angle));
}

// Colour 3 with "_line" gives "bomb_3_line".
std::string bombArt(int color, const char* kind)
{
    return "bomb_" + std::to_string(color) + kind;
}

}

bool BlastEffects::destroyBomb(Timeline& pieceWay, const ObjectDestroyInfo& info)
{
    // The first piece of a swapped pair shows the blast of both.
    if (info.isSwapedObject() && !info.isMainObject())
        return true;
    const int type = info.getCombination()->getType();
    Finish finish{delayOf(type)};
    // The order matters, as the first handler to return true ends the search: a rainbow bomb that
    // is the main piece of a known pair shows the blast of the pair, not its own. In combinations
    // that turn pieces into bombs, line bombs are left out and count as ordinary pieces here.
    const bool isBlast = destroyDoubleBombs(info, finish) || destroyRainbowBomb(info, finish) ||
                         destroyPotionBomb(info, finish) ||
                         (!CombinationType::turnsPiecesIntoBombs(type) && destroyLineBomb(info, finish));
    if (isBlast)
        finishBomb(pieceWay, info, finish);
    return isBlast;
}

// Only the main piece can show a pair, so that its blast is played once. For other combinations it
// returns false with the Finish untouched, and the piece is tried as a single special.
bool BlastEffects::destroyDoubleBombs(const ObjectDestroyInfo& info, Finish& finish)
{
    if (!info.isMainObject())
        return false;
    const GameObject& piece = *info.getGameObject();
    Blast blast{colorOf(piece), *piece.getPosition()};
    switch (info.getCombination()->getType()) {
    case CombinationType::BOMB_X_9:
    case CombinationType::BOMB_DOUBLE_BOMB_X:
        blast.lines = {-45, 0, 45, 90};
        break;
    case CombinationType::BOMB_COL_ROW:
        blast.lines = {0, 90};
        break;
    case CombinationType::BOMB_ROW_X:
        blast.lines = {0, -45, 45};
        break;
    case CombinationType::BOMB_COL_X:
        blast.lines = {90, -45, 45};
        break;
    case CombinationType::BOMB_COL_ROW_9:
        // A row and a column, each three cells wide; play draws the six lines.
        blast.isGrid = true;
        break;
    case CombinationType::BOMB_DOUBLE_RAINBOW:
        playClip(canvas.getEffectsContent(), $animCache("6_color_expl", {}, "expl"), blast.position);
        finish.scaleX = finish.scaleY = 2;
        return true;
    case CombinationType::BOMB_DOUBLE_BOMB_9:
        playDiamond(blast.color, blast.position, 2);
        playExplosion(blast.color, blast.position);
        finish.scaleX = finish.scaleY = 2;
        return true;
    default:
        return false;
    }
    // The piece swells to twice its size while it fades, where a lone line bomb shrinks to
    // nothing.
    play(blast, finish.delay);
    finish.scaleX = finish.scaleY = 2;
    return true;
}

bool BlastEffects::destroyRainbowBomb(const ObjectDestroyInfo& info, Finish& finish)
{
    auto* bomb = dynamic_cast<GameObjectRainbowBomb*>(info.getGameObject());
    if (!bomb)
        return false;
    if (auto* clip = dynamic_cast<ClipAnim*>(bomb->getContentClip()))
        clip->gotoAndPlay("expl", 1);
    // Other rainbow bombs of the combination play only their own clip, or the same lightnings
    // would be shot again from each of them.
    if (info.isMainObject()) {
        int color = 0;
        // The colour comes from the swapped pieces. If none of them has one it stays 0, and
        // lightnings go only to the objects of the combination.
        for (const Ref<GameObject>& swaped : info.getSwaped())
            if (auto* colored = dynamic_cast<GameColorObject*>(swaped.get()))
                color = colored->getColor();
        playLightnings(*bomb, info.getCombination()->getObjects(), color);
    }
    // Replaces the delay of the boost too: 1.2 for a removal by colour becomes 0.8 here.
    finish = {RAINBOW_DELAY, 2, 2};
    return true;
}

bool BlastEffects::destroyPotionBomb(const ObjectDestroyInfo& info, Finish& finish)
{
    auto* potion = dynamic_cast<GameObjectPotion*>(info.getGameObject());
    if (!potion)
        return false;
    // The potion brings its own colour, so unlike the rainbow bomb it needn't look at the swapped
    // pieces.
    if (info.isMainObject())
        playLightnings(*potion, info.getCombination()->getObjects(), potion->getColor());
    finish = {RAINBOW_DELAY, 2, 2};
    return true;
}

bool BlastEffects::destroyLineBomb(const ObjectDestroyInfo& info, Finish& finish)
{
    const GameObject* piece = info.getGameObject();
    Blast blast{colorOf(*piece), *piece->getPosition()};
    if (auto* cheesecake = dynamic_cast<const GameObjectCheescake*>(piece)) {
        // State 3 gives 0, to the right; state 5 gives 90, down; state 1 gives -90, up.
        const double angle = (cheesecake->getState() - CHEESECAKE_RIGHT) * CHEESECAKE_TURN;
        // Place and angle are copied, because the closure may run after the piece has changed or
        // gone.
        auto shoot = [&effects = canvas.getEffectsContent(), position = blast.position, angle] {
            playClip(effects, $animCache("triangle_expl"), position, angle);
        };
        after(finish.delay, Callback(&canvas, shoot));
        finish.scaleX = 0.5;
        finish.scaleY = 2;
        return true;
    }

    if (dynamic_cast<const GameObjectColorBomb9Mini*>(piece))
        blast.rays = {0, 90, 180, 270};
    else if (dynamic_cast<const GameObjectColorBombXMini*>(piece))
        blast.rays = {45, 135, 225, 315};
    else if (isAny<GameObjectColorBomb9, GameObjectBoomStar>(piece)) {
        // Started early by the time it boils, so that the blast rolls out when the boost arrives:
        // 1.2 - 0.6 starts it at 0.6. For 0.5 the result is below zero and play shows it at once.
        // The scales stay 1, so the piece only fades.
        blast.isDiamond = true;
        play(blast, finish.delay - DIAMOND_BOIL_TIME);
        return true;
    } else if (dynamic_cast<const GameObjectColorBombCol*>(piece))
        blast.lines = {90};
    else if (dynamic_cast<const GameObjectColorBombX*>(piece))
        blast.lines = {45, -45};
    else if (dynamic_cast<const GameObjectColorBombRow*>(piece))
        blast.lines = {0};
    else
        return false;
    // Lines run both ways from the piece and rays only one, which is why a row bomb needs one
    // angle and a small cross bomb four.
    play(blast, finish.delay);
    finish.scaleX = finish.scaleY = 0;
    return true;
}

void BlastEffects::finishBomb(Timeline& pieceWay, const ObjectDestroyInfo& info, const Finish& finish)
{
    // One that flies to the targets panel goes there whole; the wave waits for its blast all the same.
    if (canvas.isObjectNeeded(info)) {
        // An empty tween that only takes up time. The piece is neither faded nor freed here, and
        // the board isn't pushed.
        pieceWay.append(tween(finish.delay));
        return;
    }
    GameObject* piece = info.getGameObject();
    // The push goes with the blast rather than with the fading of the piece. Small bombs push at
    // once; diamonds push no sooner than they have boiled, so a delay of 0.5 becomes 0.6.
    double pushDelay = finish.delay;
    if (isAny<GameObjectColorBomb9Mini, GameObjectColorBombXMini>(piece))
        pushDelay = 0;
    else if (isAny<GameObjectColorBomb9, GameObjectBoomStar>(piece))
        pushDelay = std::max(finish.delay, DIAMOND_BOIL_TIME);
    auto push = [&canvas = canvas, position = *piece->getPosition(), pushDelay] {
        canvas.onBoom(position, pushDelay / 3);
    };
    after(pushDelay, Callback(&canvas, push));
    // The piece is freed only after its delay and fade, for a rainbow bomb 0.8 + 0.3 = 1.1 seconds
    // after this tween starts. Until then it holds up its way.
    pieceWay.append(tween(piece, FINISH_TIME)
                        .scaleX(finish.scaleX)
                        .scaleY(finish.scaleY)
                        .alpha(0.5)
                        .delay(finish.delay)
                        .onComplete(Callback(piece, &GameObject::free)));
}

void BlastEffects::play(const Blast& blast, double delay)
{
    // Copies this object and the blast, so a delayed show doesn't depend on either still being
    // there.
    auto show = [*this, blast]() mutable {
        for (double angle : blast.lines)
            playLine(blast.color, blast.position, angle);
        // Around the cell 4, 4 this draws rows 3, 4 and 5 and columns 3, 4 and 5. Without isGrid
        // the loop ends before its first step.
        for (int offset = -1; blast.isGrid && offset <= 1; ++offset) {
            const Position& middle = blast.position;
            playLine(blast.color, Position::ofGamePosition(middle.getGameX(), middle.getGameY() + offset), 0);
            playLine(blast.color, Position::ofGamePosition(middle.getGameX() + offset, middle.getGameY()),
                     90);
        }
        playExplosion(blast.color, blast.position);
        if (blast.isDiamond)
            playDiamond(blast.color, blast.position, 1);
        for (double angle : blast.rays)
            playClip(canvas.getEffectsContent(), $animCache("short_expl", {}, "expl"), blast.position, angle);
    };
    // Zero and negative delays both show the blast within this call.
    if (delay > 0)
        after(delay, Callback(&canvas, std::move(show)));
    else
        show();
}

void BlastEffects::playLine(int color, const Position& position, double angle)
{
    playClip(canvas.getEffectsContent(), $animCache(bombArt(color, "_line"), {}, "expl"), position, angle);
}

void BlastEffects::playExplosion(int color, const Position& position)
{
    playClip(canvas.getEffectsContent(), $animCache(bombArt(color, "_del"), {}, "expl"), position);
}

void BlastEffects::playDiamond(int color, const Position& position, double scale)
{
    canvas.getEffectsContent().playAnimationClip($animCache(bombArt(color, "_9"), {}, "expl"), position, {},
                                                 false, scale);
}

// Takes the targets by value, as it adds the other pieces of the colour to its own copy. A piece
// that is in the combination and also has the colour gets one beam, not two.
void BlastEffects::playLightnings(const GameObject& source, GameObjects targets, int color)
{
    if (color > 0)
        for (Ref<GameObject>& piece : CombinationBuilder::getAllObjectsByColor(*canvas.getMatrix(), color))
            Utils::addIfNotExists(targets, piece);
    for (const Ref<GameObject>& target : targets)
        playBeam(canvas.getEffectsContent(), "ligthning", source.getPosition()->getXY(),
                 target->getPosition()->getXY());
}

}

// Boosts: in play, before it, and to go on after a timer bomb.

#include "core/Game.h"
#include "game/GameFieldController.h"
#include "game/canvas/Beam.h"
#include "game/canvas/BoostIcon.h"
#include "game/canvas/ExtraMoves.h"
#include "game/canvas/GameFieldAnimationBoostRandomShake.h"
#include "game/canvas/GameFieldAnimationUpdateTimerBombs.h"
#include "game/canvas/GameFieldCanvasParts.h"
#include "game/canvas/GameFieldDestroy.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/gameObjects/GameObjectColorBomb9.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "game/logic/LogicOperationBoostBombsTimer.h"
#include "game/logic/LogicOperationBoostSwap.h"
#include "game/logic/LogicOperationDestroy.h"
#include "game/logic/LogicRandomShake.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double BEAM_TIME = 1;
constexpr double GROWTH_TIME = 1;

}

// Only the swapper reads the pieces, and only the boosts that end in the general destruction below
// read the combinations. Each way that returns false does so before beginBoost, so a boost without
// effect does not mark the mechanics of the turn as done.
bool GameFieldCanvas::boostUse(Item& boost, const GameObjects& pieces, const Combinations& combinations)
{
    // The turn before has not come to its end while a shuffle is shown.
    if (parts->shakeHold.isHeld() || parts->shakenTurnHold.isHeld())
        return false;
    const Items& items = *Game::getStaticData()->getItems();
    if (&boost == items.getBoostSwapper())
        return useSwapper(pieces);
    if (&boost == items.getBoostShuffle())
        return useShuffle();
    if (&boost == items.getBoostExtraBombMoves())
        return useExtraBombMoves();
    if (&boost == items.getBoostDestroyAllBombs())
        return useDestroyAllBombs(boost);

    beginBoost();
    // The effect needs a first combination with a main object, so the caller must not pass an
    // empty list for this boost.
    if (&boost == items.getBoostOneObjectRemove())
        parts->effectsContent->playAnimationClip($anim("bust_hammer", {}, "idle"),
                                                 *combinations.front()->getMainObject()->getPosition());
    destroyObjects(nullptr, &boost, &combinations);
    return true;
}

// A boost takes no move, and so the mechanics of turns rest.
void GameFieldCanvas::beginBoost()
{
    // The list belongs to one move, and the boost begins with none filled.
    parts->bucketObjects.clear();
    setUpdated();
}

bool GameFieldCanvas::useSwapper(const GameObjects& pieces)
{
    Ref<LogicOperationBoostSwap> swap = make<LogicOperationBoostSwap>(*this, pieces);
    // A success means that the model has the new places already; what follows only shows them and
    // then looks for matches.
    if (run(*swap) != LogicOperationResult::SUCCESS)
        return false;
    beginBoost();
    // Over the others; one that the cursor carries comes back on top by itself.
    for (const Ref<GameObject>& piece : pieces)
        if (piece->parent() == parts->objectsContent.get())
            parts->objectsContent->addChild(piece);
    // No pieces were added, hence the null. The records are turned into tweens before this call
    // returns, so they may go with `swap`, and the destruction waits for the end of the tweens.
    applyMoveObjects(&swap->getMovedInfo(), nullptr, Callback(this, [this] { destroyObjects(); }),
                     MoveKind::BoostSwapper);
    return true;
}

bool GameFieldCanvas::useShuffle()
{
    Ref<LogicRandomShake> shake = randomShakeMatrix(true, false);
    if (!shake)
        return false;
    beginBoost();
    showShake(*shake);
    return true;
}

bool GameFieldCanvas::useExtraBombMoves()
{
    Ref<LogicOperationBoostBombsTimer> step = make<LogicOperationBoostBombsTimer>(*this);
    if (run(*step) != LogicOperationResult::SUCCESS)
        return false;
    // The counters are written at once, so there is no animation to wait for and the turn can
    // finish in the same call.
    GameFieldAnimationUpdateTimerBombs(*this).run(*step);
    beginBoost();
    onTurnFinish();
    return true;
}

bool GameFieldCanvas::useDestroyAllBombs(Item& boost)
{
    Combinations combinations;
    {
        // The board's chance is current only while the targets are chosen.
        Random::Use use(parts->random);
        combinations = CombinationBuilder::getBoostDestroyAllBombs(*parts->matrix);
    }
    // With no bomb on the board the controller is told of the cancelled use as well, and nothing
    // has been changed yet.
    if (combinations.empty()) {
        controller.onBoostCancelUse();
        return false;
    }
    beginBoost();
    // A missing icon costs only the beams; the bombs still go off after the same second.
    if (Sprite* icon = getBoostIcon(*this, boost)) {
        // The icon and the effects layer have different parents, so its origin goes through global
        // coordinates.
        const Point target = parts->effectsContent->globalToLocal(icon->localToGlobal({}));
        for (const Ref<Combination>& combination : combinations)
            playBeam(*parts->effectsContent, "bust_cube_l",
                     combination->getMainObject()->getPosition()->getXY(), target);
        EffectsContent::playAnimationOnSprite($anim("bust_cube"), {}, *icon);
    }
    // This runs a second later, when the locals are gone, so it holds a Ref to the boost and its
    // own copy of the combinations.
    auto explode = [this, boost = Ref(&boost), combinations] {
        // Falls and refills must wait for all waves. With three bombs the shared counter goes 3,
        // 2, 1, 0 and the refill starts once. The count is at least 1, as an empty list has
        // returned above.
        const Callback<> onComplete = GameFieldAnimation::afterAll(
            combinations.size(), Callback(this, [this] { moveAndAddNewObjects(); }));
        for (const Ref<Combination>& combination : combinations) {
            Ref<LogicOperationDestroy> wave = LogicOperationDestroy::ofBoost(*this, *boost, {combination});
            // The logic of a wave runs before its animation and before the next wave is computed,
            // so later waves meet the board as the earlier ones left it.
            run(*wave);
            make<GameFieldDestroy>(*this)->run(*wave, onComplete);
        }
    };
    after(BEAM_TIME, Callback(this, explode));
    return true;
}

// Each round places its bomb before the next chip is drawn. When no chip is left, the remaining
// rounds do nothing.
void GameFieldCanvas::generateColorRemoveObject(int count)
{
    while (count-- > 0)
        if (Ref<GameObject> chip = takeRandomChip("bust_bomb_color"))
            placeSpecial(make<GameObjectRainbowBomb>(), *chip->getPosition());
}

void GameFieldCanvas::generateBomb9Object(int count)
{
    while (count-- > 0)
        if (Ref<GameObject> chip = takeRandomChip("bust_bomb_x")) {
            // The bomb takes the colour of the chip it replaces. The cast relies on
            // getRandomObjectToChange giving coloured pieces only. The chip is off the board, but
            // its Ref keeps it readable.
            const int color = static_cast<GameColorObject&>(*chip).getColor();
            Ref<GameObject> bomb = make<GameObjectColorBomb9>(color);
            placeSpecial(bomb, *chip->getPosition());
            // The bomb is in its cell from the start; only its look grows from 0 to full size in a
            // second.
            tween(bomb, GROWTH_TIME).scale(0, 1).start();
        }
}

// None when the board has no plain chip left.
Ref<GameObject> GameFieldCanvas::takeRandomChip(const std::string& effect)
{
    Random::Use use(parts->random);
    Ref<GameObject> chip(parts->matrix->getRandomObjectToChange());
    if (!chip)
        return nullptr;
    parts->effectsContent->playAnimation(effect, *chip->getPosition());
    chip->free();
    return chip;
}

// Puts a piece into the model and on the screen in one call, so that both agree. The position must
// lie on the board, since the cell is used without a check.
void GameFieldCanvas::placeSpecial(Ref<GameObject> special, const Position& position)
{
    GameCell& cell = *parts->matrix->getCellOnPosition(position);
    special->redraw();
    special->setPosition(position);
    cell.setObject(special);
    parts->objectsContent->addObject(cell, *special);
}

// The count serves as the place in the row of banners: the default 1 is the middle of the stage,
// and 2 stands 100 to the right.
void GameFieldCanvas::applyStartBoostMoves(Item& item, Callback<> onComplete, int count)
{
    make<ExtraMoves>(*this, item, std::move(onComplete))->start(count);
}

void GameFieldCanvas::onTimerBoombsBoostUse(Item& item)
{
    // This is the lasting step of the turn, not a new one. It closes its own turn, takes the item
    // into account and is marked as updated, all before the bombs show the result and the board's
    // turn finishes.
    LogicOperationUpdateTimerBombs& countdown = *parts->steps->timerBombs;
    countdown.onTurnFinish();
    countdown.onTimerBoostUse(item);
    countdown.setUpdated();
    GameFieldAnimationUpdateTimerBombs(*this).run(countdown);
    onTurnFinish();
}

}

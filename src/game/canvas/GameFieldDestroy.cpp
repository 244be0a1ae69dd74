#include "game/canvas/GameFieldDestroy.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnimCached.h"
#include "game/GameFieldController.h"
#include "game/canvas/DestroyTiming.h"
#include "game/canvas/EffectsContent.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameCellStone.h"
#include "game/gameObjects/GameCellStoneCellGenerator.h"
#include "game/gameObjects/GameObjectCaramelMarshmellow.h"
#include "game/gameObjects/GameObjectColorHat.h"
#include "game/gameObjects/GameObjectColorLineBomb.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectLock.h"
#include "game/gameObjects/GameObjectPuzzle.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "game/logic/LogicOperationDestroy.h"
#include "otherutils/Utils.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

// What follows a wave begins no sooner.
constexpr double WAVE_DELAY = 0.2;

// The other one of two swapped specials, whose common blast the first one shows.
bool isPartner(const ObjectDestroyInfo& info)
{
    return info.isSwapedObject() && !info.isMainObject() &&
           CombinationType::isPairOfBombs(info.getCombination()->getType());
}

}

GameFieldDestroy::GameFieldDestroy(GameFieldCanvas& canvas, Callback<> onCompleteCollecting)
    : GameFieldAnimation(canvas), blasts(canvas), onCompleteCollecting(std::move(onCompleteCollecting))
{
}

void GameFieldDestroy::run(const LogicOperationDestroy& operation, Callback<> onComplete)
{
    const Item* boost = operation.getBoost();
    for (const ObjectChangeState& change : operation.getChanged())
        changeState(change, boost);

    Timeline wave;
    wave.delay(WAVE_DELAY);
    for (const ObjectChangeColor& change : operation.getChangedColors())
        sendColor(wave, change);
    for (const ObjectAddedInfo& info : operation.getAddedObjects().getAll())
        addPiece(wave, info);

    blasts.boostAnimation(operation);
    canvas.setDestroyedComboCount(canvas.destroyedComboCount() + 1);
    for (const ObjectDestroyInfo& info : operation.getDestroyed())
        destroy(wave, info, boost);
    wave.onComplete(std::move(onComplete)).play();
}

void GameFieldDestroy::destroy(Timeline& wave, const ObjectDestroyInfo& info, const Item* boost)
{
    GameObject& piece = *info.getGameObject();
    playKindEffect(piece);
    Timeline pieceWay;
    pieceWay.delay(DestroyTiming::getKindDelay(piece, *info.getCombination()));
    const bool isBlast = blasts.destroyBomb(pieceWay, info);

    const bool goesWithBlast = isPartner(info);
    const double delay = goesWithBlast ? DestroyTiming::getPartnerDelay(*info.getCombination(), piece)
                                       : DestroyTiming::getDestroyDelay(boost, piece, info.getCombination());
    // Only boosts keep the board waiting until the last piece is gone. A special goes with its blast, any
    // other piece after what its kind shows.
    Timeline* waited = !boost ? nullptr : isBlast ? &wave : &pieceWay;
    if (canvas.isObjectNeeded(info))
        flyToTargets(waited, info, delay);
    else
        destroyByScaling(waited, info, delay, goesWithBlast ? 0 : DestroyTiming::getDestroyScaleTo(piece));
    wave.insert(pieceWay, 0);

    Game::getSoundController()->playSoundBoom(*info.getCombination());
    Game::getSoundController()->playSoundGameObjectRemove(piece);
}

void GameFieldDestroy::playKindEffect(const GameObject& piece)
{
    EffectsContent& effects = canvas.getEffectsContent();
    auto* clip = dynamic_cast<ClipAnim*>(piece.getContentClip());
    if (dynamic_cast<const GameObjectCaramelMarshmellow*>(&piece))
        effects.playAnimation("fog_puzzle_del", *piece.getPosition(), {}, true);
    else if (dynamic_cast<const GameObjectTimerBomb*>(&piece))
        effects.playAnimation("skull_del", *piece.getPosition(), {}, true);
    else if (clip && dynamic_cast<const GameObjectColorHat*>(&piece))
        clip->gotoAndPlay("del", 1);
    else if (clip && dynamic_cast<const GameObjectLock*>(&piece))
        clip->playSequence({"anim_3", "delete"}, true);
}

void GameFieldDestroy::destroyByScaling(Timeline* waited, const ObjectDestroyInfo& info, double delay,
                                        double scale)
{
    GameObject& piece = *info.getGameObject();
    auto start = [keep = Ref(this), info] { keep->onDestroyObject(info); };
    auto end = [&controller = canvas.getController(), piece = Ref(&piece)] {
        controller.onCollect(*piece);
        piece->free();
    };
    auto vanish = tween(piece, DestroyTiming::getDestroyDuration(piece))
                      .ease(backIn())
                      .delay(delay)
                      .onStart(Callback(&canvas, start))
                      .onComplete(Callback(&canvas, end));
    // One that keeps its size may be growing by its blast.
    if (scale != 1)
        vanish = vanish.scale(scale);
    if (waited)
        waited->insert(vanish, 0);
    else
        vanish.start();
}

void GameFieldDestroy::onDestroyObject(const ObjectDestroyInfo& info)
{
    GameObject& piece = *info.getGameObject();
    EffectsContent& effects = canvas.getEffectsContent();
    auto* clip = dynamic_cast<ClipAnim*>(piece.getContentClip());
    auto* colored = dynamic_cast<GameColorObject*>(&piece);
    if (colored && !dynamic_cast<GameObjectTimerBomb*>(&piece))
        playCommonBoom(*colored);
    else if (dynamic_cast<GameObjectFog*>(&piece))
        effects.playAnimationClip($animCache("fog_object_out", {}, "idle"), *piece.getPosition());
    else if (clip && dynamic_cast<GameCellStoneCellGenerator*>(&piece))
        clip->gotoAndPlay("close", 1);
    else if (dynamic_cast<GameObjectPuzzle*>(&piece))
        piece.setContentClip($animCache("puzzle", {}, "del"));
    else if (isAny<GameCellStone, GameObjectStone>(piece))
        effects.playAnimation("wall", *piece.getPosition(), {}, true);

    effects.playScore(info);
    canvas.getController().addScore(info.getScore());
}

void GameFieldDestroy::playCommonBoom(const GameColorObject& piece)
{
    if (dynamic_cast<const GameObjectColorLineBomb*>(&piece) || commmonBoomCount >= MAX_BOOM_COUNT ||
        Utils::contains(refilled, *piece.getPosition()))
        return;
    Ref<ClipAnim> burst = $animCache("match3_" + std::to_string(piece.getColor()), {}, "match");
    if (!burst)
        return;
    ++commmonBoomCount;
    // The piece itself is still there.
    burst->replaceBone("object", make<Sprite>());
    canvas.getEffectsContent().playAnimationClip(burst, *piece.getPosition(),
                                                 Callback([keep = Ref(this)] { --keep->commmonBoomCount; }));
}

}

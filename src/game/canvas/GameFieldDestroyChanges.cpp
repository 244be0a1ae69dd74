// New states, new colours and new pieces of a wave.

#include "customDisplayObjects/ClipAnimCached.h"
#include "game/canvas/BoardPlaces.h"
#include "game/canvas/CellSpriteContainer.h"
#include "game/canvas/DestroyTiming.h"
#include "game/canvas/EffectsContent.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/GameFieldDestroy.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectCaramelMarshmellow.h"
#include "game/gameObjects/GameObjectColorBomb9Mini.h"
#include "game/gameObjects/GameObjectColorBombColMini.h"
#include "game/gameObjects/GameObjectColorBombRowMini.h"
#include "game/gameObjects/GameObjectColorBombXMini.h"
#include "game/gameObjects/GameObjectColorHat.h"
#include "game/gameObjects/GameObjectColorPie.h"
#include "game/gameObjects/GameObjectColorPie3.h"
#include "game/gameObjects/GameObjectGenerator.h"
#include "game/gameObjects/GameObjectLock.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectSugarCookie.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "utils/Bezye.h"

#include <cmath>
#include <numbers>

namespace quenbrook {

namespace {

// Seconds
constexpr double SPARK_TIME = 1.5;
constexpr double SMALL_BOMB_DELAY = 1.2;
constexpr double REVEAL_DELAY = 0.5;
constexpr double THROW_TIME = 0.95;
constexpr double THROW_DELAY = 0.5;

// Pixels
constexpr double SPARK_RISE = 50;
constexpr double THROW_START_DEPTH = 30;

double delayOf(const ObjectAddedInfo& info)
{
    if (isAny<GameObjectColorBomb9Mini, GameObjectColorBombXMini, GameObjectColorBombColMini,
              GameObjectColorBombRowMini>(info.getGameObject()))
        return SMALL_BOMB_DELAY;
    if (isAny<GameObjectColorHat, GameObjectCaramelMarshmellow, GameObjectSugarCookie>(info.getCreator()))
        return REVEAL_DELAY;
    return 0;
}

// A thrown piece comes nearer to the viewer and goes back to its size.
double scaleOnThrow(double part)
{
    return part < 0.6 ? 0.5 + part / 0.3 * 0.5 : 1 + (1 - part) / 0.4 * 0.5;
}

}

void GameFieldDestroy::changeState(const ObjectChangeState& change, const Item* boost)
{
    Ref<GameObject> piece = change.object;
    auto show = [&effects = canvas.getEffectsContent(), piece = piece.get(), state = change.state] {
        piece->onChangeState(state);
        if (isAny<GameObjectColorPie, GameObjectColorPie3>(piece))
            effects.playAnimationClip($animCache("6_color_in", {}, "in"), *piece->getPosition());
    };
    after(DestroyTiming::getDestroyDelay(boost, *piece, change.combination.get()),
          Callback(piece.get(), show));
}

void GameFieldDestroy::sendColor(Timeline& wave, const ObjectChangeColor& change)
{
    const Point from = centerOf(*change.fromObject->getPosition());
    const Point to = centerOf(*change.object->getPosition());
    const Point middle = {(from.x + to.x) / 2 - HALF_CELL.x, from.y - HALF_CELL.y - SPARK_RISE};
    Ref<ClipAnim> spark = $anim("complex_4_" + std::to_string(change.color) + "_point");
    if (spark) {
        spark->moveTo(from);
        canvas.addChild(spark);
    }

    auto onWay = [spark, way = Bezye::through(from, middle, to)](double part) {
        if (!spark)
            return;
        const Point next = way.get(part);
        const Point step = {next.x - spark->x(), next.y - spark->y()};
        if (step.length() > 0)
            spark->setRotation(std::atan2(step.y, step.x) - std::numbers::pi / 2);
        spark->moveTo(next);
    };
    auto land = [spark, piece = change.object, color = change.color] {
        if (spark)
            spark->removeFromParent(true);
        piece->setColor(color);
    };
    wave.insert(
        tween(SPARK_TIME).ease(linear).onUpdate(Callback(&canvas, onWay)).onComplete(Callback(&canvas, land)),
        0);
}

void GameFieldDestroy::addPiece(Timeline& wave, const ObjectAddedInfo& info)
{
    if (info.isBezye())
        return throwPiece(wave, info);
    const double delay = delayOf(info);
    if (delay == 0) {
        refilled.push_back(*info.getGameObject()->getPosition());
        return showPiece(*info.getGameObject());
    }
    after(delay, Callback(&canvas, [keep = Ref(this), piece = info.gameObject] { keep->showPiece(*piece); }));
}

void GameFieldDestroy::showPiece(GameObject& piece)
{
    const GameCell& cell = *canvas.getMatrix()->getCellOnPosition(piece.getPosition());
    if (isAny<GameCellObject>(piece))
        canvas.getCellSprite().addCellObject(cell, piece);
    else if (isAny<GameTopObject>(piece))
        canvas.getObjectsContent().addTopObject(cell, piece);
    else
        canvas.getObjectsContent().addObject(cell, piece, isAny<GameObjectStone, GameObjectLock>(piece));
}

void GameFieldDestroy::throwPiece(Timeline& wave, const ObjectAddedInfo& info)
{
    Ref<GameObject> piece = info.gameObject;
    const Point from = info.getFromCell()->getPosition().getXY() + Point{0, THROW_START_DEPTH};
    const Point to = info.getToCell()->getPosition().getXY();
    ObjectsSpriteContainer& pieces = canvas.getObjectsContent();

    auto start = [&pieces, piece, from] {
        piece->moveTo(from);
        pieces.addChild(piece);
    };
    auto onWay = [piece, way = Bezye(from, {to.x, from.y}, to)](double part) {
        piece->moveTo(way.get(part));
        piece->setScale(scaleOnThrow(part));
    };
    auto land = [&pieces, piece, to] {
        piece->setScale(1);
        piece->moveTo(to);
        piece->onMoveDown();
        pieces.addChildAt(piece, 0);
    };
    wave.insert(tween(THROW_TIME)
                    .ease(linear)
                    .delay(isAny<GameObjectGenerator>(info.getCreator()) ? 0 : THROW_DELAY)
                    .onStart(Callback(&canvas, start))
                    .onUpdate(Callback(&canvas, onWay))
                    .onComplete(Callback(&canvas, land)),
                0);
}

}

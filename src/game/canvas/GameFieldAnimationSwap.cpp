/*
 * Builds the whole show as one timeline before it plays: both pieces cross in 0.2 seconds, and
 * after a refused swap they cross back in another 0.2. The logic has finished by then, so its
 * result and the model positions are only read here. onComplete runs once, after the last way has
 * ended.
 */
#include "game/canvas/GameFieldAnimationSwap.h"

#include "game/canvas/CellSpriteContainer.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/logic/LogicOperationSwap.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

constexpr double WAY_TIME = 0.2;
// The piece that passes above the other one looks nearer.
constexpr double NEAR_SCALE = 1.4;
constexpr double FAR_SCALE = 0.7;

Timeline wayTo(GameObject& piece, Point target, double scale)
{
    // Two scale tweens of 0.1 seconds follow each other while the move of 0.2 seconds runs beside
    // them from 0, so the scale is furthest from 1 halfway.
    Timeline pulse;
    pulse.append(tween(piece, WAY_TIME / 2).scale(scale));
    pulse.append(tween(piece, WAY_TIME / 2).scale(1));
    pulse.insert(tween(piece, WAY_TIME).x(target.x).y(target.y), 0);
    return pulse;
}

}

void GameFieldAnimationSwap::run(const LogicOperationSwap& swap, Callback<> onComplete)
{
    GameObject& first = *swap.getObjects()[0];
    GameObject& second = *swap.getObjects()[1];
    const bool isGood = swap.getResult() == LogicOperationResult::SUCCESS;
    // After a refused swap the model is as before, and so each one's place is the other's target.
    const Position& firstTarget = isGood ? *first.getPosition() : *second.getPosition();
    const Position& secondTarget = isGood ? *second.getPosition() : *first.getPosition();

    ObjectsSpriteContainer& pieces = canvas.getObjectsContent();
    // The piece added last lies on top, so the first one passes above on the way out.
    pieces.addChild(second);
    pieces.addChild(first);

    Timeline all;
    all.insert(wayTo(first, firstTarget.getXY(), NEAR_SCALE), 0);
    all.insert(wayTo(second, secondTarget.getXY(), FAR_SCALE), 0);
    if (isGood) {
        canvas.getCellSprite().redrawCell(firstTarget);
        canvas.getCellSprite().redrawCell(secondTarget);
    } else {
        auto raise = [&pieces, second = &second] { pieces.addChild(*second); };
        // When the ways back begin, the second piece comes on top, to match the scales that change
        // roles below.
        all.insert(tween(WAY_TIME).onComplete(Callback(&second, raise)), 0);
        // Nothing has played yet, so x and y still give the starting place.
        all.insert(wayTo(first, {first.x(), first.y()}, FAR_SCALE), WAY_TIME);
        all.insert(wayTo(second, {second.x(), second.y()}, NEAR_SCALE), WAY_TIME);
    }
    all.onComplete(std::move(onComplete)).play();
}

}

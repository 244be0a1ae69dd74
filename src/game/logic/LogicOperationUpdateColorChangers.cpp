/*
 * Works out the new colour for each coloured piece on a colour changer and lists it, without
 * writing it to the piece. run() fills changedColors once until updated is cleared, and
 * onTurnFinish() empties it.
 */
#include "game/logic/LogicOperationUpdateColorChangers.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

namespace {

// The colours form pairs that lead to each other: green and blue, orange and purple, red and
// yellow. Two changes thus restore the first colour. Any other value gives COMMON.
int changedColor(int color)
{
    switch (color) {
    case GameObjectType::COLOR_GREEN:
        return GameObjectType::COLOR_BLUE;
    case GameObjectType::COLOR_ORANGE:
        return GameObjectType::COLOR_PURPLE;
    case GameObjectType::COLOR_RED:
        return GameObjectType::COLOR_YELLOW;
    case GameObjectType::COLOR_PURPLE:
        return GameObjectType::COLOR_ORANGE;
    case GameObjectType::COLOR_BLUE:
        return GameObjectType::COLOR_GREEN;
    case GameObjectType::COLOR_YELLOW:
        return GameObjectType::COLOR_RED;
    default:
        return GameObjectType::COMMON;
    }
}

}

LogicOperationResult LogicOperationUpdateColorChangers::run()
{
    if (std::exchange(updated, true))
        return finish(false);
    for (const GameCell* cell : gameField.getMatrix()->getAllColorChangers())
        if (auto* colored = dynamic_cast<GameColorObject*>(cell->getObject()))
            changedColors.push_back({Ref(colored), changedColor(colored->getColor()), nullptr});
    return finish(!changedColors.empty());
}

void LogicOperationUpdateColorChangers::onTurnFinish()
{
    TurnOperation::onTurnFinish();
    changedColors.clear();
}

}

/*
 * Swaps two neighbouring pieces on trial and keeps the swap only if findCombinations() then
 * returns something for them. run() asks canSwap() first, then calls exchange() once, and a second
 * time to undo a swap that gave nothing.
 */
#include "game/logic/LogicOperationSwap.h"

#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

LogicOperationResult LogicOperationSwap::run()
{
    if (!canSwap())
        return result = LogicOperationResult::NONE;
    exchange();
    if (!gameField.getMatrix()->findCombinations(&objects).empty())
        return result = LogicOperationResult::SUCCESS;
    // The order in objects is unchanged while the positions are swapped, so the same call puts
    // both back.
    exchange();
    return result = LogicOperationResult::FAIL;
}

bool LogicOperationSwap::canSwap() const
{
    const GameFieldMatrix& matrix = *gameField.getMatrix();
    const Position& first = *objects[0]->getPosition();
    const Position& second = *objects[1]->getPosition();
    return first != second && first.isNear(second) &&
           !LevelCellWalls::CheckJointWalls(matrix.getCellOnPosition(first),
                                            matrix.getCellOnPosition(second));
}

void LogicOperationSwap::exchange()
{
    // Copies, as both old places are still needed after setPosition().
    const Position first = *objects[0]->getPosition();
    const Position second = *objects[1]->getPosition();
    gameField.getMatrix()->getCellOnPosition(first)->moveObject(objects[1]);
    gameField.getMatrix()->getCellOnPosition(second)->moveObject(objects[0]);
    objects[0]->setPosition(second);
    objects[1]->setPosition(first);
}

}

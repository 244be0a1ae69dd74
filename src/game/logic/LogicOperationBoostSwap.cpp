/*
 * Exchanges two pieces by looking up both of their cells, recording one move for each piece and
 * applying the two moves together.
 */
#include "game/logic/LogicOperationBoostSwap.h"

#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

LogicOperationResult LogicOperationBoostSwap::run()
{
    // Any other count fails before the board is touched.
    if (objects.size() != 2)
        return result = LogicOperationResult::FAIL;
    GameCell& first = *gameField.getMatrix()->getCellOnPosition(objects[0]->getPosition());
    GameCell& second = *gameField.getMatrix()->getCellOnPosition(objects[1]->getPosition());
    movedInfo.addMoved(*objects[0], first, second);
    movedInfo.addMoved(*objects[1], second, first);
    movedInfo.apply();
    return result = LogicOperationResult::SUCCESS;
}

}

/*
 * Drops pieces down the matrix, each to the last cell getTarget() accepts for it. run() scans from
 * row 0 downwards, so a piece that fell is met again in a lower row and may go on in the same
 * pass; movedInfo gets an entry for each leg. With a sideways direction run() ends after its first
 * move.
 */
#include "game/logic/LogicOperationMoveDown.h"

#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

LogicOperationResult LogicOperationMoveDown::run()
{
    result = LogicOperationResult::NONE;
    const GameFieldMatrix& matrix = *gameField.getMatrix();
    for (int y = 0; y < matrix.getHeight(); ++y)
        for (int x = 0; x < matrix.getWidth(); ++x) {
            GameCell& cell = *matrix.getCell(x, y);
            Ref<GameObject> piece(cell.getObject());
            GameCell* target = piece && piece->isMovable(&cell) ? getTarget(cell) : nullptr;
            if (!target)
                continue;
            cell.moveObject(nullptr);
            target->moveObject(piece);
            piece->setPosition(target->getPosition());
            movedInfo.addMoved(*piece, cell, *target);
            result = LogicOperationResult::SUCCESS;
            if (direction != 0)
                return result;
        }
    return result;
}

GameCell* LogicOperationMoveDown::getTarget(GameCell& cell) const
{
    const GameFieldMatrix& matrix = *gameField.getMatrix();
    // Nothing leaves the entry of a portal but through it.
    if (GameCell* exit = matrix.getPortalTo(cell))
        return exit->canMoveDownTo() ? exit : nullptr;

    const int x = cell.getPosition().getGameX() + direction;
    const GameCell* current = &cell;
    GameCell* target = nullptr;
    for (int y = cell.getPosition().getGameY() + 1; y < matrix.getHeight(); ++y) {
        GameCell* next = matrix.getCell(x, y);
        if (current->isDropDownCollector() || !next)
            break;
        // Passed over, but no landing place: from y = 2 with such a cell at 3 and an accepting one
        // at 4, target becomes 4.
        if (direction == 0 && next->isEmpty() && !next->isInvisible())
            continue;
        if (!next->canMoveDownTo(direction))
            break;
        current = target = next;
        // A portal entry ends the fall, since the way on is its exit and not the cell below.
        if (direction != 0 || next->getPortalType() == GameCell::PORTAL_IN)
            break;
    }
    return target;
}

}

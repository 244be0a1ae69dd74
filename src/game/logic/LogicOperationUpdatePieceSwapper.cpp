#include "game/logic/LogicOperationUpdatePieceSwapper.h"

#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

LogicOperationResult LogicOperationUpdatePieceSwapper::run()
{
    const std::map<int, GameObjects>& all = gameField.getMatrix()->getAllSwapper();
    if (std::exchange(updated, true) || all.empty())
        return finish(false);
    for (const auto& [color, swappers] : all) {
        const std::vector<GameCell*> cells = getSwappersByColor(swappers);
        for (size_t i = 0; cells.size() > 1 && i < cells.size(); ++i) {
            movedInfo.addMoved(*cells[i]->getObject(), *cells[i], *cells[(i + 1) % cells.size()]);
            cells[i]->getCellObject()->redraw();
        }
    }
    movedInfo.apply();
    return finish(true);
}

// Those whose piece can leave; the others are passed over.
std::vector<GameCell*> LogicOperationUpdatePieceSwapper::getSwappersByColor(const GameObjects& swappers) const
{
    std::vector<GameCell*> cells;
    for (const Ref<GameObject>& swapper : swappers) {
        GameCell* cell = gameField.getMatrix()->getCellOnPosition(swapper->getPosition());
        if (cell->getObject() && cell->getObject()->isMovableForBelt(*cell))
            cells.push_back(cell);
    }
    return cells;
}

void LogicOperationUpdatePieceSwapper::onTurnFinish()
{
    TurnOperation::onTurnFinish();
    movedInfo.clear();
}

}

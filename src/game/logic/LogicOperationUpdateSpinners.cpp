#include "game/logic/LogicOperationUpdateSpinners.h"

#include "game/canvas/GameFieldCanvas.h"

#include <algorithm>

namespace quenbrook {

LogicOperationResult LogicOperationUpdateSpinners::run()
{
    if (std::exchange(updated, true))
        return finish(false);
    for (const Ref<GameObject>& piece : gameField.getMatrix()->getAllSpinners()) {
        auto& spinner = static_cast<GameCellObjectSpinner&>(*piece);
        if (!canTurn(spinner))
            continue;
        updatedSpinners.push_back(Ref(&spinner));
        for (const GameCellObjectSpinner::Move& move : spinner.getSpinnedPositions()) {
            GameCell& from = *cellAt(spinner, move.from);
            movedInfo.addMoved(*from.getObject(), from, *cellAt(spinner, move.to));
        }
    }
    movedInfo.apply();
    return finish(!movedInfo.isEmpty());
}

// A piece that an earlier spinner turns belongs to that one.
bool LogicOperationUpdateSpinners::canTurn(const GameCellObjectSpinner& spinner) const
{
    return std::ranges::all_of(spinner.getSpinnedPositions(), [&](const GameCellObjectSpinner::Move& move) {
        const GameCell* cell = cellAt(spinner, move.from);
        const GameObject* piece = cell ? cell->getObject() : nullptr;
        return piece && piece->isMovable(cell) && !movedInfo.exists(*piece);
    });
}

GameCell* LogicOperationUpdateSpinners::cellAt(const GameCellObjectSpinner& spinner,
                                               GameConst::Step offset) const
{
    const Position& corner = *spinner.getPosition();
    return gameField.getMatrix()->getCell(corner.getGameX() + offset.x, corner.getGameY() + offset.y);
}

void LogicOperationUpdateSpinners::onTurnFinish()
{
    TurnOperation::onTurnFinish();
    movedInfo.clear();
    updatedSpinners.clear();
}

}

#include "game/logic/LogicOperationUpdateBelt.h"

#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

LogicOperationResult LogicOperationUpdateBelt::run()
{
    if (std::exchange(updated, true))
        return finish(false);
    bool hasMoved = false;
    for (const Ref<GameBelt>& belt : gameField.getMatrix()->getAllBelts()) {
        if (!belt->isActive())
            continue;
        hasMoved = true;
        for (const Ref<GameCell>& cell : belt->getCells())
            if (cell->getObject())
                movedInfo.addMoved(*cell->getObject(), *cell, *belt->getToCell(*cell));
    }
    movedInfo.apply();
    return finish(hasMoved);
}

void LogicOperationUpdateBelt::onTurnFinish()
{
    TurnOperation::onTurnFinish();
    movedInfo.clear();
}

}

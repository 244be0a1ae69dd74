/*
 * Shifts what lies on each active belt to the next cell, once until updated is cleared. run()
 * hands each such belt to move(), which notes the moved pieces in movedInfo; they stay there until
 * onTurnFinish().
 */
#include "game/logic/LogicOperationUpdateBelt.h"

#include "game/canvas/GameFieldCanvas.h"
#include "global/logs/Log.h"

namespace quenbrook {

LogicOperationResult LogicOperationUpdateBelt::run()
{
    if (std::exchange(updated, true))
        return finish(false);
    bool hasMoved = false;
    for (const Ref<GameBelt>& belt : gameField.getMatrix()->getAllBelts()) {
        if (!belt->isActive())
            continue;
        logDropDowns("was = ");
        move(*belt);
        logDropDowns("cur = ");
        // An active belt counts as moved even when it carries nothing.
        hasMoved = true;
    }
    return finish(hasMoved);
}

void LogicOperationUpdateBelt::move(const GameBelt& belt)
{
    // All riders are read before any cell is written, or a piece would be overwritten before its
    // own move. Empty cells are passed on too: with A to B to C to A holding p, nothing, q, the
    // result is q, p, nothing.
    GameObjects riders;
    for (const Ref<GameCell>& cell : belt.getCells())
        riders.push_back(Ref(cell->getObject()));
    for (size_t i = 0; i < riders.size(); ++i) {
        GameCell& from = *belt.getCells()[i];
        GameCell& to = *belt.getToCell(from);
        to.moveObject(riders[i]);
        if (!riders[i])
            continue;
        riders[i]->setPosition(to.getPosition());
        movedInfo.addMoved(*riders[i], from, to);
    }
}

void LogicOperationUpdateBelt::logDropDowns(const std::string& when) const
{
    log(when + std::to_string(gameField.getMatrix()->getAllDropDownObjects().size()));
}

void LogicOperationUpdateBelt::onTurnFinish()
{
    TurnOperation::onTurnFinish();
    movedInfo.clear();
}

}

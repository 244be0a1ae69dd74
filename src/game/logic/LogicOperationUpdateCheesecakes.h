/*
 * Declares the turn step for cheesecakes; run() fills the list behind getChanged() and
 * onTurnFinish() empties it, so it has to be read in between.
 */
#pragma once

#include "game/logic/TurnOperation.h"
#include "game/logic/info/ObjectChanges.h"

namespace quenbrook {

// Every cheesecake turns by an eighth.
class LogicOperationUpdateCheesecakes : public TurnOperation {
public:
    explicit LogicOperationUpdateCheesecakes(GameFieldCanvas& gameField) : TurnOperation(gameField) {}

    LogicOperationResult run() override;
    const std::vector<ObjectChangeState>& getChanged() const { return changed; }
    void onTurnFinish() override;

private:
    std::vector<ObjectChangeState> changed;
};

}

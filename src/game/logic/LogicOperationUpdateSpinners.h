#pragma once

#include "game/gameObjects/GameCellObjectSpinner.h"
#include "game/logic/TurnOperation.h"
#include "game/logic/info/ObjectsMovedInfo.h"

namespace quenbrook {

// Every spinner turns its four pieces, where all can move.
class LogicOperationUpdateSpinners : public TurnOperation {
public:
    explicit LogicOperationUpdateSpinners(GameFieldCanvas& gameField) : TurnOperation(gameField) {}

    LogicOperationResult run() override;
    const ObjectsMovedInfo& getMovedInfo() const { return movedInfo; }
    const std::vector<Ref<GameCellObjectSpinner>>& getUpdatedSpinners() const { return updatedSpinners; }
    void onTurnFinish() override;

private:
    bool canTurn(const GameCellObjectSpinner& spinner) const;
    GameCell* cellAt(const GameCellObjectSpinner& spinner, GameConst::Step offset) const;

    ObjectsMovedInfo movedInfo;
    std::vector<Ref<GameCellObjectSpinner>> updatedSpinners;
};

}

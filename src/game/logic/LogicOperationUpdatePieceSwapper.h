#pragma once

#include "game/logic/TurnOperation.h"
#include "game/logic/info/ObjectsMovedInfo.h"

namespace quenbrook {

// The pieces on swappers of one colour move on from each to the next.
class LogicOperationUpdatePieceSwapper : public TurnOperation {
public:
    explicit LogicOperationUpdatePieceSwapper(GameFieldCanvas& gameField) : TurnOperation(gameField) {}

    LogicOperationResult run() override;
    const ObjectsMovedInfo& getMovedInfo() const { return movedInfo; }
    void onTurnFinish() override;

private:
    std::vector<GameCell*> getSwappersByColor(const GameObjects& swappers) const;

    ObjectsMovedInfo movedInfo;
};

}

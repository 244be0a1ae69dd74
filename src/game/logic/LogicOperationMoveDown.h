#pragma once

#include "game/logic/LogicOperation.h"
#include "game/logic/info/ObjectsMovedInfo.h"

namespace quenbrook {

// Pieces fall in one direction. It may run many times and records the whole way of each.
class LogicOperationMoveDown : public LogicOperation {
public:
    explicit LogicOperationMoveDown(GameFieldCanvas& gameField) : LogicOperation(gameField) {}

    // 0 is straight down; -1 and 1 let a single piece slide to the left or right.
    void setDirection(int value) { direction = value; }
    LogicOperationResult run() override;
    ObjectsMovedInfo& getMovedInfo() { return movedInfo; }

private:
    GameCell* getTarget(GameCell& cell) const;

    int direction = 0;
    ObjectsMovedInfo movedInfo;
};

}

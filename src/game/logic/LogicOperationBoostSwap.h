/*
 * Declares a swap that keeps its own list of pieces from construction on and leaves the moves
 * readable after run().
 */
#pragma once

#include "game/logic/LogicOperation.h"
#include "game/logic/info/ObjectsMovedInfo.h"

namespace quenbrook {

// Any two pieces change places.
class LogicOperationBoostSwap : public LogicOperation {
public:
    LogicOperationBoostSwap(GameFieldCanvas& gameField, GameObjects objects)
        : LogicOperation(gameField), objects(std::move(objects))
    {
    }

    LogicOperationResult run() override;
    const ObjectsMovedInfo& getMovedInfo() const { return movedInfo; }

private:
    GameObjects objects;
    // Gets no moves when run() fails.
    ObjectsMovedInfo movedInfo;
};

}

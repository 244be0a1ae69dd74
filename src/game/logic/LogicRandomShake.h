#pragma once

#include "game/logic/LogicOperation.h"
#include "game/logic/info/ObjectsMovedInfo.h"

namespace quenbrook {

// Mixes the pieces until there is a move and no ready match.
class LogicRandomShake : public LogicOperation {
public:
    // Forced, it mixes them at least once.
    LogicRandomShake(GameFieldCanvas& gameField, bool forced) : LogicOperation(gameField), forced(forced) {}

    LogicOperationResult run() override;
    // From the middle of the board to where each piece came to stand.
    const ObjectsMovedInfo& getMovedInfo() const { return movedInfo; }

private:
    bool forced;
    ObjectsMovedInfo movedInfo;
};

}

#pragma once

#include "game/logic/TurnOperation.h"

namespace quenbrook {

// Chips on breaker cells crack.
class LogicOperationUpdateObjectBreakers : public TurnOperation {
public:
    explicit LogicOperationUpdateObjectBreakers(GameFieldCanvas& gameField) : TurnOperation(gameField) {}

    LogicOperationResult run() override;
};

}

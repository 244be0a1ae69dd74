#pragma once

#include "game/logic/LogicOperation.h"

namespace quenbrook {

// Empty display cases get a new piece, as often as they are empty.
class LogicOperationUpdateDisplayCases : public LogicOperation {
public:
    explicit LogicOperationUpdateDisplayCases(GameFieldCanvas& gameField) : LogicOperation(gameField) {}

    LogicOperationResult run() override;
};

}

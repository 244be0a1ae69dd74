#pragma once

#include "game/logic/LogicOperationUpdateTimerBombs.h"

namespace quenbrook {

// A boost: every timer bomb gets five moves more.
class LogicOperationBoostBombsTimer : public LogicOperationUpdateTimerBombs {
public:
    static constexpr int MOVES = 5;

    using LogicOperationUpdateTimerBombs::LogicOperationUpdateTimerBombs;

    LogicOperationResult run() override { return addToAll(MOVES); }
};

}

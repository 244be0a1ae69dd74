#pragma once

#include "game/canvas/GameFieldAnimation.h"

namespace quenbrook {

class LogicOperationUpdateTimerBombs;

// Writes the new counters into the bombs: the steps only record them.
class GameFieldAnimationUpdateTimerBombs : public GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    void run(const LogicOperationUpdateTimerBombs& step);
};

}

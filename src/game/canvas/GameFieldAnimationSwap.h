#pragma once

#include "game/canvas/GameFieldAnimation.h"

namespace quenbrook {

class LogicOperationSwap;

// Two pieces change places, and go back when that made no match.
class GameFieldAnimationSwap : public GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    void run(const LogicOperationSwap& swap, Callback<> onComplete);
};

}

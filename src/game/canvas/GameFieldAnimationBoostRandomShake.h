#pragma once

#include "game/canvas/GameFieldAnimation.h"

namespace quenbrook {

class LogicRandomShake;

// All pieces gather in the middle of the screen and spread to their new cells.
class GameFieldAnimationBoostRandomShake : public GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    void run(const LogicRandomShake& shake, Callback<> onComplete);
};

}

#pragma once

#include "game/canvas/GameFieldAnimation.h"

namespace quenbrook {

class LogicOperationUpdateColorChangers;

// Pieces take new colours: the step only records them.
class GameFieldUpdateColorChangers : public GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    void run(const LogicOperationUpdateColorChangers& step, Callback<> onComplete);
};

}

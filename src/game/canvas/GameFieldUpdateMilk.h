#pragma once

#include "game/canvas/GameFieldAnimation.h"

namespace quenbrook {

class LogicOperationUpdateMilk;

// Milk flows over a piece. The turn doesn't wait for it.
class GameFieldUpdateMilk : public GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    void run(const LogicOperationUpdateMilk& step);
};

}

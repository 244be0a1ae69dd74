#pragma once

#include "game/canvas/GameFieldAnimation.h"

namespace quenbrook {

class LogicOperationUpdateRabbits;

// Monsters that came in at the bottom and those that left at the top.
class GameFieldUpdateRabbits : public GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    void run(const LogicOperationUpdateRabbits& step, Callback<> onComplete);
};

}

#pragma once

#include "game/canvas/GameFieldAnimation.h"

namespace quenbrook {

class LogicOperationUpdateChainGenerators;

// Chains grow over pieces. The turn doesn't wait for it.
class GameFieldUpdateChainGenerators : public GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    void run(const LogicOperationUpdateChainGenerators& step);
};

}

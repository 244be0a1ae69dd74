#pragma once

#include "game/canvas/GameFieldAnimation.h"

namespace quenbrook {

class LogicOperationUpdateCageGenerators;

// A cage flies out of its generator onto a piece. Touches stay off until it has landed.
class GameFieldUpdateCageGenerators : public GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    void run(const LogicOperationUpdateCageGenerators& step);
};

}

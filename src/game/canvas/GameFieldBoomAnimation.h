#pragma once

#include "game/canvas/GameFieldAnimation.h"

namespace quenbrook {

class Position;

// A blast pushes the pieces around it.
class GameFieldBoomAnimation : public GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    void boom(const Position& epicenter);
};

}

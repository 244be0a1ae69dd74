#pragma once

#include "platform/base/Callback.h"

namespace quenbrook {

class GameFieldCanvas;

// Base of what shows a step of the logic that has changed the board already. Each animation has an operation
// `run` that takes its step and calls back once, when everything it began has ended. What it began belongs to
// the board and ends with that.
class GameFieldAnimation {
public:
    explicit GameFieldAnimation(GameFieldCanvas& canvas) : canvas(canvas) {}

    // For several animations that run at once: the last one to end calls back.
    static Callback<> afterAll(size_t count, Callback<> onComplete);

protected:
    ~GameFieldAnimation() = default;

    GameFieldCanvas& canvas;
};

}

#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class Game;

// Keeps the stage untouchable until it is released or gone.
class TouchLock {
public:
    TouchLock() = default;
    TouchLock(TouchLock&& other) noexcept : game(std::exchange(other.game, nullptr)) {}
    TouchLock& operator=(TouchLock&& other) noexcept;
    ~TouchLock() { release(); }

    void release();
    bool isHeld() const;

private:
    friend class Game;
    explicit TouchLock(Game& game);

    Weak<Game> game;
};

}

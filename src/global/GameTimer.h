#pragma once

#include <cstdint>

namespace quenbrook {

class Timer;

class GameTimer {
public:
    // Ticks once a second for everybody who counts time. None before the player's data came.
    static Timer* getTimer();
    static void update(uint32_t seconds);
    static void stopOnline();
};

}

#pragma once

#include "platform/base/Run.h"

#include <cstdint>

namespace quenbrook {

class Timer;

// The server's time, and the one tick a second by which everybody counts it.
class GameTimer {
public:
    static void init(uint32_t currentTime);
    static void update(uint32_t currentTime);
    // Seconds since 1970; 0 before the player's data came.
    static uint32_t get();
    // How long until then, 0 when it has passed.
    static int secondsUntil(uint32_t moment);

    // None before `init`. Its ticks stop for everybody else while the display stands.
    static Timer* getTimer();
    // The server hears no more that the player is there, for the rest of the run.
    static void stopOnline();
    // When it heard so last, by the device's clock: milliseconds since 1970.
    inline static const PerRun<int64_t> lastLocalTime;
};

}

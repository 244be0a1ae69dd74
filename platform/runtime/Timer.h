#pragma once

#include "platform/base/EventDispatcher.h"

namespace quenbrook {

class TimerEvent : public Event {
public:
    TimerEvent(std::string type, int periods) : Event(std::move(type)), periods(periods) {}

    // How many have passed since the last tick: more than one after a stall.
    const int periods;
};

// Ticks on the grid of its start, also in the background. A late timer ticks once.
class Timer : public EventDispatcher {
public:
    static constexpr auto TIMER = "timer";

    // No repeats: it ticks until it is stopped.
    explicit Timer(int milliseconds, int repeats = 0);

    void start();
    void stop();
    // Stops and forgets the ticks so far.
    void reset();
    bool isRunning() const { return running; }
    int currentCount() const { return count; }

    void dispose() override;

private:
    void tickIfDue();

    int64_t period; // in microseconds
    int repeats;
    int count = 0;
    int64_t lastDue = 0;
    bool running = false;
};

}

/*
 * Measures time against the clock in the loop's timer phase and reports whole periods, joining the
 * loop on start and leaving it on stop.
 */
#include "platform/runtime/Timer.h"

#include "platform/runtime/Clock.h"
#include "platform/runtime/Loop.h"

#include <algorithm>

namespace quenbrook {

Timer::Timer(int milliseconds, int repeats)
    : period(std::max(milliseconds, 1) * int64_t(1000)), repeats(repeats)
{
}

void Timer::start()
{
    if (running || isDisposed() || (repeats > 0 && count >= repeats))
        return;
    running = true;
    lastDue = Clock::current().microseconds();
    Loop::current().join(Phase::TIMERS, Callback(this, &Timer::tickIfDue));
}

void Timer::stop()
{
    if (!running)
        return;
    running = false;
    Loop::current().leave(Phase::TIMERS, Callback(this, &Timer::tickIfDue));
}

void Timer::reset()
{
    stop();
    count = 0;
}

void Timer::dispose()
{
    running = false;
    EventDispatcher::dispose();
}

void Timer::tickIfDue()
{
    int passed = static_cast<int>((Clock::current().microseconds() - lastDue) / period);
    if (passed == 0)
        return;
    // Moves by whole periods only, so lateness doesn't add up: with a period of 100 ms and 250
    // passed, two count and 50 stay for the next tick.
    lastDue += passed * period;
    if (repeats > 0)
        passed = std::min(passed, repeats - count);
    count += passed;
    // Stops before listeners hear the last tick, so that they may reset and start again.
    if (repeats > 0 && count == repeats)
        stop();
    dispatchEvent(TimerEvent(TIMER, passed));
}

}

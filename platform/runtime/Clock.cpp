/*
 * Implements two sources of time: SystemClock reads the machine's clocks, SteppedClock derives all
 * its times from the turns added up in `passed`.
 */
#include "platform/runtime/Clock.h"

#include "platform/runtime/Runtime.h"

#include <cmath>
#include <ctime>

namespace quenbrook {

Clock& Clock::current()
{
    return Runtime::current().clock();
}

int64_t SystemClock::microseconds() const
{
    auto passed = std::chrono::steady_clock::now() - start;
    return std::chrono::duration_cast<std::chrono::microseconds>(passed).count();
}

int64_t SystemClock::wallTime() const
{
    auto since1970 = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(since1970).count();
}

int SystemClock::zoneOffset() const
{
    std::time_t now = std::time(nullptr);
    std::tm local = {};
    localtime_r(&now, &local);
    // tm_gmtoff counts seconds east of UTC, hence the sign: 19800 gives -330.
    return static_cast<int>(-local.tm_gmtoff / 60);
}

int64_t SteppedClock::microseconds() const
{
    // Rounded, as ten turns of 0.1 add up to slightly less than 1 and would be cut to 999999.
    return std::llround(passed * 1e6);
}

int64_t SteppedClock::wallTime() const
{
    return wallTimeAtStart + microseconds() / 1000;
}

void SteppedClock::setWallTime(int64_t millisecondsSince1970)
{
    // Moves the start and not `passed`, so microseconds() doesn't jump: after 2.5 seconds the
    // start lies 2500 before the given time.
    wallTimeAtStart = millisecondsSince1970 - microseconds() / 1000;
}

}

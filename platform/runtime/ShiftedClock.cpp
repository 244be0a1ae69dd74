/*
 * Turns a given moment into a fixed shift against the system clock, in milliseconds.
 */
#include "platform/runtime/ShiftedClock.h"

#include "platform/base/Dates.h"

namespace quenbrook {

ShiftedClock::ShiftedClock(const std::string& now)
{
    if (!now.empty())
        shift = secondsUntil(now, SystemClock::wallTime() / 1000) * 1000;
}

}

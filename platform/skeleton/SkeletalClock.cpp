/*
 * Gives each run its own clock and replaces the marker `FRAME_TIME` by the length of the present
 * frame.
 */
#include "platform/skeleton/SkeletalClock.h"

#include "platform/base/Run.h"
#include "platform/display/Display.h"

namespace quenbrook {

namespace {

PerRun<SkeletalClock> clock;

}

SkeletalClock& SkeletalClock::current()
{
    return *clock;
}

void SkeletalClock::advanceTime(double seconds)
{
    FrameClock::advanceTime(seconds == FRAME_TIME ? Display::current().frameTime() : seconds);
}

}

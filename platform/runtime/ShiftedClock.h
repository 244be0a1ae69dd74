#pragma once

#include "platform/runtime/Clock.h"

#include <string>

namespace quenbrook {

// The machine's time on another day of the calendar.
class ShiftedClock : public SystemClock {
public:
    // "2027-11-26" or "2027-11-26T18:30:00" in UTC; "" is today. Anything else is an error.
    explicit ShiftedClock(const std::string& now);

    int64_t wallTime() const override { return SystemClock::wallTime() + shift; }

private:
    int64_t shift = 0; // ms
};

}

#pragma once

#include "platform/display/Clock.h"

namespace quenbrook {

// The clock of all armatures, with one time scale for them. The root advances it once a frame.
class SkeletalClock : public FrameClock {
public:
    static constexpr double FRAME_TIME = -1;

    // Of the present run.
    static SkeletalClock& current();

    // Without a time: by as much as the present frame lasts.
    void advanceTime(double seconds = FRAME_TIME);
};

}

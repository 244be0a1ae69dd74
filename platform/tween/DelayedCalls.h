#pragma once

#include "platform/base/Callback.h"
#include "platform/tween/TweenHandle.h"

namespace quenbrook {

// Calls on the tweens' clock: they stand still while that is paused. Never inside this call, also for 0
// seconds.
TweenHandle after(double seconds, Callback<> callback);
// The same, whatever the time scale.
TweenHandle afterRealTime(double seconds, Callback<> callback);
// Counted in frames; inside this call for 0 and less.
TweenHandle afterFrames(int frames, Callback<> callback);

}

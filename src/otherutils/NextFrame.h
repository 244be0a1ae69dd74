#pragma once

#include "platform/tween/DelayedCalls.h"

namespace quenbrook {

struct NextFrame {
    // After so many frames, inside this call for 0 and less.
    static TweenHandle call(int frames, Callback<> callback)
    {
        return afterFrames(frames, std::move(callback));
    }
};

}

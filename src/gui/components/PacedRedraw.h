#pragma once

#include "platform/base/Callback.h"
#include "platform/tween/TweenHandle.h"

namespace quenbrook {

// Redraws what changes at any pace: at once, and then not before a moment has passed, so that a hundred
// changes a second cost no more than a few.
class PacedRedraw : public Disposable {
public:
    // Seconds.
    static constexpr double PAUSE = 0.25;

    explicit PacedRedraw(Callback<> redraw) : redraw(std::move(redraw)) {}

    void ask();
    // Now, whatever is still to come.
    void force();

private:
    void onPauseEnd();

    Callback<> redraw;
    TweenHandle pause;
    bool isAsked = false;
};

}

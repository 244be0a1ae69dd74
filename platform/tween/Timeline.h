#pragma once

#include "platform/base/Callback.h"
#include "platform/tween/TweenHandle.h"

namespace quenbrook {

// Steps at their places in time: tweens, calls and other timelines. A step that is stopped or has lost its
// target keeps its time, so that what comes after it still comes.
//
//     Timeline fall;
//     fall.append(tween(piece, 0.1).y(64));
//     fall.append(tween(piece, 0.1).y(128), 0.05);
//     fall.onComplete(Callback(this, &Board::onFallen)).play();
class Timeline : public TweenStep {
public:
    Timeline();

    // Begins so many seconds after all before it have ended. An empty tween, `tween(0.5)`, makes a gap as
    // well.
    Timeline& append(const TweenStep& step, double gap = 0);
    // Begins at that second of the timeline.
    Timeline& insert(const TweenStep& step, double at);
    // Appends a call.
    Timeline& call(Callback<> callback);

    Timeline& delay(double seconds);
    Timeline& onComplete(Callback<> callback);
    // Ends with it, all steps included.
    Timeline& owner(Disposable* owner);

    // Seconds, delay included.
    double length() const;

    TweenHandle play() const { return start(); }
};

}

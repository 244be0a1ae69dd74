#pragma once

#include "platform/tween/Entry.h"

namespace quenbrook {

// A started tween, timeline or delayed call. It may be empty, and letting go of it stops nothing.
class TweenHandle {
public:
    TweenHandle() = default;
    explicit TweenHandle(Ref<tweens::Entry> entry) : entry(std::move(entry)) {}

    // Waits or runs, also while everything is paused.
    bool isRunning() const { return entry && entry->isPending() && !entry->isForgotten(); }
    // Values stay where they are; no callbacks.
    void stop() const
    {
        if (entry)
            entry->stop();
    }
    // Goes to its end at once: end values, the last update, the callbacks that are still to come.
    void finish() const
    {
        if (isRunning())
            entry->finish();
    }

private:
    Ref<tweens::Entry> entry;
};

// What can be started by itself or stand in a timeline.
class TweenStep {
public:
    // Once; a step that stands in a timeline is started by that.
    TweenHandle start() const
    {
        entry->start();
        return TweenHandle(entry);
    }

protected:
    explicit TweenStep(Ref<tweens::Entry> entry) : entry(std::move(entry)) {}

    Ref<tweens::Entry> entry;

private:
    friend class Timeline;
    friend void startIn(TweenHandle& slot, const TweenStep& step);
};

// Stops what was in the slot and fills it before any callback runs: a tween of 0 s completes inside the call
// that starts it, and its end may start the next one in the same slot.
inline void startIn(TweenHandle& slot, const TweenStep& step)
{
    slot.stop();
    slot = TweenHandle(step.entry);
    step.entry->start();
}

}

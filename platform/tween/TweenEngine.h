#pragma once

#include "platform/base/Callback.h"
#include "platform/tween/Entry.h"

#include <functional>
#include <vector>

namespace quenbrook {

// Plays all tweens, timelines and delayed calls of a run. An advance first runs every beginning, ending and
// call in the order of their moments, then updates what is still running, in the order of starting.
class TweenEngine {
public:
    // It advances with the loop.
    static TweenEngine& current();

    // Stops what exists now; what is made later runs.
    void pauseAll();
    void resumeAll();

    // Of seconds, not of frames.
    double timeScale() const { return scale; }
    void setTimeScale(double value);

    // Ends the tweens of an object without their callbacks.
    void stopAll(const Counted& target);
    void stopAll(const std::function<bool(const Counted& target)>& condition);

    void advance(double seconds);
    // What waits or runs, paused or not: compare before and after a window to find leaks.
    size_t size() const;

    // For the entries.
    tweens::Microseconds now() const { return moment; }
    uint64_t nextNumber() { return ++numbers; }
    void start(tweens::Entry& entry);
    void plan(tweens::Entry& entry, tweens::Microseconds at);
    void run(tweens::Entry& entry, tweens::Microseconds end);
    void callAfterFrames(tweens::Entry& entry, int frames);

    TweenEngine() = default;
    ~TweenEngine();
    TweenEngine(const TweenEngine&) = delete;
    TweenEngine& operator=(const TweenEngine&) = delete;

private:
    struct Planned {
        tweens::Microseconds at;
        Ref<tweens::Entry> entry;
    };
    struct FrameCall {
        int frames;
        Ref<tweens::Entry> entry;
    };

    static bool isLater(const Planned& a, const Planned& b);
    tweens::Microseconds end() const;
    void queue(Planned planned);
    void runMoments();
    void runFrameCalls(size_t count);
    void update();
    void stretchRealTime(std::vector<Planned>& list, double factor);
    template <typename Condition>
    std::vector<Ref<tweens::Entry>> entries(Condition condition) const;

    // A heap: the next one stands in front.
    std::vector<Planned> queued;
    // What takes no time waits for the next advance, so that it can't start itself for ever.
    std::vector<Planned> held;
    std::vector<Planned> sleeping;
    std::vector<Ref<tweens::Entry>> running;
    std::vector<FrameCall> frameCalls;

    double until = 0; // in microseconds
    tweens::Microseconds moment = 0;
    double scale = 1;
    uint64_t starts = 0;
    uint64_t numbers = 0;
    bool isHolding = false;
    bool isAdvancing = false;
};

}

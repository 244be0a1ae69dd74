#pragma once

#include "platform/base/Disposable.h"

#include <compare>
#include <cstdint>
#include <limits>
#include <vector>

namespace quenbrook::tweens {

// Moments and times are whole microseconds, so that 0.1 + 0.2 s meets 0.3 s.
using Microseconds = int64_t;
inline constexpr Microseconds ENDLESS = std::numeric_limits<Microseconds>::max() / 4;

// Below 0 is 0.
Microseconds microseconds(double seconds);

// The order of what happens at the same moment: what was started first comes first, and within one timeline
// what stands earlier.
struct Rank {
    uint64_t start;
    Microseconds place;
    uint64_t number;

    auto operator<=>(const Rank&) const = default;
};

class TweenEntry;

// What the engine plays: a tween, a timeline or a delayed call.
class Entry : public Counted {
public:
    // By itself, from the present moment on.
    void start();
    // No callbacks; values stay where they are. Its time in its timeline stays as well.
    void stop();
    // Goes to its end at once, with the callbacks that are still to come.
    virtual void finish() { complete(); }
    bool isPending() const { return state == WAITING || state == RUNNING; }
    bool isOver() const { return state == OVER; }

    void setDelay(double seconds) { delay = microseconds(seconds); }
    // Ends with it, without callbacks.
    void setOwner(Disposable& owner);

    // Everything included; `ENDLESS` when it never ends.
    virtual Microseconds length() const = 0;
    // Whether all callbacks that it was made with have lost their owners.
    virtual bool isForgotten() const { return false; }
    virtual const Counted* target() const { return nullptr; }

    // Takes its place on the engine's clock.
    virtual void plan(uint64_t start, Microseconds at);
    // The planned moment has come.
    virtual void onMoment(Microseconds moment) { complete(); }
    virtual void update(Microseconds now) {}

    bool isPaused() const { return pausedAt >= 0; }
    Microseconds pauseMoment() const { return pausedAt; }
    void pause(Microseconds now);
    void resume(Microseconds now);

    const Rank& place() const { return rank; }
    bool isInRealTime() const { return inRealTime; }

protected:
    friend class TimelineEntry;

    enum State { MADE, WAITING, RUNNING, ENDING, OVER };

    // Happens inside `start` when it takes no time.
    virtual bool happensAtOnce() const { return false; }
    virtual void complete() = 0;
    // Lets go of closures and of what it moved.
    virtual void letGo() {}
    virtual void shift(Microseconds time) { endsAt += time; }
    // The tweens in it, with the moments at which they begin, counted from `from`.
    virtual void collectTweens(Microseconds from, std::vector<std::pair<Microseconds, TweenEntry*>>& found) {}

    void end();

    State state = MADE;
    Rank rank = {};
    Microseconds delay = 0;
    Microseconds endsAt = 0;
    bool inRealTime = false;

private:
    struct OwnerWatch : OwnerLink {
        explicit OwnerWatch(Entry& entry) : entry(entry) {}
        void onOwnerEnded() override { entry.stop(); }
        Entry& entry;
    };

    void showGivenStarts();

    OwnerWatch owner{*this};
    Microseconds pausedAt = -1;
};

}

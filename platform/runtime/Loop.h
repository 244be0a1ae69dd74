#pragma once

#include "platform/base/Callback.h"

#include <array>
#include <functional>
#include <vector>

namespace quenbrook {

class Clock;

// What a turn of the loop does, in this order.
enum class Phase {
    NATIVE_EVENTS,
    // Replies, sockets, messages of extensions, decoded pictures.
    RESULTS,
    TIMERS,
    // Promise followers, and what was left for later.
    FOLLOWERS,
    TWEENS,
    // "enterFrame" and the display clock, then controls, then the picture. Their members do nothing while the
    // display stands.
    FRAME,
    LAYOUT,
    DRAWING,
    OVERLAY,
    PRESENTING,
    COUNT
};

// Turns on one thread. Everything the game sees happens in one of them.
class Loop {
public:
    static constexpr double TURN = 1.0 / 60;
    static constexpr double BACKGROUND_TURN = 1.0 / 10;

    explicit Loop(Clock& clock);
    Loop(const Loop&) = delete;
    Loop& operator=(const Loop&) = delete;

    // Of the present run.
    static Loop& current();

    // Members get the seconds since the last turn, in the order of joining, from the next turn on. They leave
    // when their owner ends.
    void join(Phase phase, Callback<double> member);
    void leave(Phase phase, const Callback<double>& member);

    // Runs it on a later turn.
    void later(Callback<> work);

    // One turn that lasted so long.
    void step(double seconds = TURN);
    int64_t turnNumber() const { return turnsBegun; }
    // Turns in real time until `end` is called.
    void run();
    void end() { ended = true; }
    bool hasEnded() const { return ended; }
    // Turns in real time, for tests with a real server. False when `limit` seconds pass first.
    bool runUntil(const std::function<bool()>& condition, double limit);

    // The display needs no 60 turns a second in the background.
    void setInBackground(bool value) { inBackground = value; }

    // Drops all members before the run ends.
    void clear();

private:
    void runPhase(Phase phase, double seconds);

    Clock& clock;
    std::array<std::vector<Callback<double>>, static_cast<size_t>(Phase::COUNT)> phases;
    int depth = 0;
    int64_t turnsBegun = 0;
    bool ended = false;
    bool inBackground = false;
};

}

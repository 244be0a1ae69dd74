/*
 * Runs the members of each phase in turn, all on the thread that calls. `run` and `runUntil`
 * measure real time and hand it to `step`, which moves the clock first and then goes through the
 * phases; work left for later runs at the start of FOLLOWERS. A member that leaves is only
 * emptied, and the outermost step sweeps the empty ones out at its end.
 */
#include "platform/runtime/Loop.h"

#include "platform/base/Run.h"
#include "platform/base/Turns.h"
#include "platform/runtime/Clock.h"
#include "platform/runtime/Runtime.h"

#include <algorithm>
#include <thread>

namespace quenbrook {

namespace {

void sleepFor(double seconds)
{
    if (seconds > 0)
        std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

}

Loop::Loop(Clock& clock) : clock(clock) {}

Loop& Loop::current()
{
    return Runtime::current().loop();
}

void Loop::join(Phase phase, Callback<double> member)
{
    phases[static_cast<size_t>(phase)].push_back(std::move(member));
}

void Loop::leave(Phase phase, const Callback<double>& member)
{
    auto& members = phases[static_cast<size_t>(phase)];
    auto found = std::find(members.begin(), members.end(), member);
    // Erasing it would move the next members down, and a `runPhase` under way would skip one.
    if (found != members.end())
        *found = {};
}

void Loop::later(Callback<> work)
{
    Turns::later(std::move(work));
}

void Loop::step(double seconds)
{
    clock.onTurn(seconds);
    ++turnsBegun;
    // A member may itself call `step`. Only the outermost may sweep, since the outer ones still
    // count through the lists.
    ++depth;
    for (size_t phase = 0; phase < phases.size(); ++phase)
        runPhase(static_cast<Phase>(phase), seconds);
    --depth;
    if (depth > 0)
        return;
    for (auto& members : phases)
        std::erase_if(members, [](const Callback<double>& member) { return !member; });
}

void Loop::runPhase(Phase phase, double seconds)
{
    if (phase == Phase::FOLLOWERS)
        Turns::run();
    auto& members = phases[static_cast<size_t>(phase)];
    // Who joins during the phase lies beyond this count and waits for the next turn. The second
    // bound holds when a member clears the lists.
    size_t count = members.size();
    for (size_t i = 0; i < count && i < members.size(); ++i) {
        // The copy outlives the entry, which the call may empty or move.
        Callback<double> member = members[i];
        guarded([&] { member(seconds); });
    }
}

void Loop::run()
{
    SystemClock watch;
    double last = 0;
    double next = 0;
    while (!ended) {
        double now = watch.microseconds() * 1e-6;
        step(now - last);
        last = now;
        // Turns lie on a grid, but what a slow one missed is not made up.
        next = std::max(next + (inBackground ? BACKGROUND_TURN : TURN), now);
        // A turn on the grid that took 5 ms sleeps about 11.7 ms; one that overran doesn't sleep.
        sleepFor(next - watch.microseconds() * 1e-6);
    }
}

bool Loop::runUntil(const std::function<bool()>& condition, double limit)
{
    // A machine that slept meanwhile, or had no time for us, has not waited.
    constexpr double LONGEST_STEP = 0.25;
    SystemClock watch;
    double last = 0;
    double waited = 0;
    while (!condition()) {
        if (waited >= limit)
            return false;
        sleepFor(0.001);
        const double now = watch.microseconds() * 1e-6;
        // After 3 seconds of sleep, only 0.25 count, both for the members and towards the limit.
        const double passed = std::min(now - last, LONGEST_STEP);
        step(passed);
        waited += passed;
        last = now;
    }
    return true;
}

void Loop::clear()
{
    // Each list is emptied before its members are destroyed, so what their destructors do meets an
    // empty list.
    for (auto& members : phases)
        auto dropped = std::exchange(members, {});
}

}

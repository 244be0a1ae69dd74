/*
 * Turns the current loop without moving its time on, and sleeps a millisecond after each turn,
 * until the workers, or the workers and the net, are idle.
 */
#include "tests/kit/RealTime.h"

#include "platform/base/Workers.h"
#include "platform/net/Http.h"
#include "platform/runtime/Loop.h"

#include <chrono>
#include <thread>

namespace quenbrook {

namespace {

// Some tests want to see what happens without a reply.
constexpr int MOST_TURNS = 10'000;

// Gives up after 10,000 turns, which is at least ten seconds, and returns as if all were well. A
// test notices only by what it checks next.
template <typename Condition>
void await(Condition isThere)
{
    for (int turns = MOST_TURNS; !isThere() && turns > 0; --turns) {
        Loop::current().step(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

}

void RealTime::awaitWorkers()
{
    await([] { return Workers::isIdle(); });
}

void RealTime::awaitReplies()
{
    await([] { return Workers::isIdle() && Http::current().isIdle(); });
}

}

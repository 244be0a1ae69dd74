/*
 * Checks that a pass over the queued turns runs only what was queued when it began: work added by
 * a running callback waits for the next pass, an exception goes to onError without stopping the
 * rest, and a disposed owner's callback is dropped.
 */
#include "platform/base/Turns.h"
#include "platform/base/EventDispatcher.h"
#include "platform/base/Run.h"

#include <gtest/gtest.h>

namespace quenbrook {
namespace {

TEST(Turns, RunWhatWasDueAtTheirBeginning)
{
    RunScope run;
    int errors = 0;
    run.onError = [&](std::exception_ptr) { ++errors; };
    std::string calls;
    Ref<EventDispatcher> owner = make<EventDispatcher>();
    Turns::later([&] {
        calls += "a";
        owner->dispose();
        Turns::later([&] { calls += "d"; });
        throw std::runtime_error("broken");
    });
    Turns::later(Callback(owner.get(), [&] { calls += "b"; }));
    Turns::later([&] { calls += "c"; });
    EXPECT_EQ(calls, "");
    Turns::run();
    EXPECT_EQ(calls, "ac");
    EXPECT_EQ(errors, 1);
    Turns::run();
    EXPECT_EQ(calls, "acd");
    EXPECT_TRUE(Turns::isEmpty());
}

}
}

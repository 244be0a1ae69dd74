/*
 * Drives the main loop turn by turn and checks phase order, timers, turn rate and waiting for a
 * condition. Most tests move time by step, so times are exact; the turn rate is measured with a
 * real SystemClock.
 */
#include "platform/base/Promise.h"
#include "platform/runtime/Timer.h"
#include "tests/kit/AppTest.h"

namespace quenbrook {
namespace {

class LoopTest : public AppTest {
protected:
    std::string calls;
};

TEST_F(LoopTest, PhasesComeInTheirOrderAndMembersLeaveWithTheirOwner)
{
    Loop& loop = runtime->loop();
    Ref<Timer> owner = make<Timer>(1);
    // Joined in reverse on purpose: the turn goes by phase, not by the order of joining.
    loop.join(Phase::DRAWING, Callback([&] { calls += "draw "; }));
    loop.join(Phase::TWEENS, Callback(owner.get(), [&] { calls += "tweens "; }));
    loop.join(Phase::NATIVE_EVENTS, Callback([&] {
                  calls += "events ";
                  // The follower runs right after this phase even though the listener throws
                  // below. The second link waits for the next turn, where next comes before that
                  // turn's own follower.
                  Promise<>::resolved().then(Callback([&] { calls += "follower "; })).then(Callback([&] {
                      calls += "next ";
                  }));
                  throw std::runtime_error("broken listener");
              }));
    expectError("broken listener");
    step();
    EXPECT_EQ(calls, "events follower tweens draw ");
    calls.clear();
    owner->dispose();
    expectError("broken listener");
    step();
    EXPECT_EQ(calls, "events next follower draw ");
}

TEST_F(LoopTest, ALateTimerTicksOnceAndKeepsItsGrid)
{
    Ref<Timer> timer = make<Timer>(1000);
    auto onTick = [&](TimerEvent& event) {
        calls += std::to_string(clock().milliseconds()) + "/" + std::to_string(event.periods) + " ";
    };
    timer->addEventListener(Timer::TIMER, Callback(onTick));
    timer->start();
    for (double seconds : {0.9, 0.2, 1.1, 3.5, 0.2, 0.1, 0.9, 0.1})
        step(seconds);
    // The steps end at 900, 1100, 2200, 5700, 5900, 6000, 6900 and 7000 ms. At 5700 the marks
    // 3000, 4000 and 5000 are overdue and come as one tick of 3 periods; the next mark is still
    // 6000, not 6700.
    EXPECT_EQ(calls, "1100/1 2200/1 5700/3 6000/1 7000/1 ");

    calls.clear();
    Ref<Timer> twice = make<Timer>(100, 2);
    twice->addEventListener(Timer::TIMER, Callback(onTick));
    timer->stop();
    twice->start();
    step(0.5);
    step(0.5);
    // Five periods of 100 ms fit into the step, but the timer is limited to two.
    EXPECT_EQ(calls, "7500/2 ");
    EXPECT_FALSE(twice->isRunning());
}

TEST_F(LoopTest, TurnsAtMost60TimesASecondAnd10TimesInTheBackground)
{
    SystemClock watch;
    int turns = 0;
    runtime->loop().join(Phase::FRAME, Callback([&] {
                             if (++turns == 12)
                                 runtime->application().setActive(false);
                             if (turns == 14)
                                 runtime->application().exit(3);
                         }));
    EXPECT_EQ(runtime->run(), 3);
    // Twelve active turns have 11 gaps of at least 16 ms, then two background gaps of 100 ms: 376
    // ms. Only a lower bound, so a slow machine passes.
    EXPECT_GE(watch.milliseconds(), 11 * 16 + 2 * 100u);
}

TEST_F(LoopTest, RunsUntilAConditionHolds)
{
    int turns = 0;
    runtime->loop().join(Phase::FRAME, Callback([&] { ++turns; }));
    EXPECT_TRUE(runtime->loop().runUntil([&] { return turns == 5; }, 10));
    // The limit is in seconds: 0.02 is the 20 ms checked below.
    EXPECT_FALSE(runtime->loop().runUntil([] { return false; }, 0.02));
    EXPECT_GE(clock().milliseconds(), 20u);
}

}
}

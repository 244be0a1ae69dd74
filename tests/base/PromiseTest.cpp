/*
 * Follows promises turn by turn: when steps run, what they pass on, and what becomes of them after
 * a failure or the end of their owner. Nothing moves until Turns::run is called, so the fixture's
 * turns method drives the steps and marks the journal with the turn in which they ran. The last
 * tests look at IdentityMap, whose entries likewise end with the objects they belong to.
 */
#include "platform/base/Promise.h"
#include "platform/base/EventDispatcher.h"
#include "platform/base/IdentityMap.h"
#include "platform/base/Run.h"

#include <gtest/gtest.h>

namespace quenbrook {
namespace {

class Promises : public testing::Test {
protected:
    Promises()
    {
        // An exception thrown in a step arrives here and leaves a line in the journal.
        run.onError = [this](std::exception_ptr) { note("error"); };
    }

    void note(const std::string& line) { journal += line + "\n"; }
    void turns(int count)
    {
        for (int i = 1; i <= count; ++i) {
            // Sets the earlier lines aside, so that the number goes before the first line of this
            // turn only. Turns without lines leave no trace. Counting starts at 1 in each call, so
            // separate calls repeat their numbers.
            std::string before = std::exchange(journal, "");
            Turns::run();
            journal = before + (journal.empty() ? "" : std::to_string(i) + ": " + journal);
        }
    }

    RunScope run;
    std::string journal;
};

TEST_F(Promises, RunOneStepATurnAndNeverInsideTheSettling)
{
    Deferred<int> loaded;
    loaded.promise()
        .then(Callback([&](int number) {
            note("got " + std::to_string(number));
            // A promise that is returned is unwrapped: the next step gets its text, not the
            // promise.
            return Promise<std::string>::resolved("seven");
        }))
        .then(Callback([&](const std::string& text) {
            note(text);
            // The next step takes no argument and drops this value. As it returns nothing itself,
            // the step after it gets a default bool, which is false.
            return false;
        }))
        .then(Callback([&] { note("nothing wanted"); }))
        .then(Callback([&](bool levelUp) { note(levelUp ? "true" : "nothing given"); }));
    loaded.promise().then(Callback([&] { note("second waiter"); }));
    loaded.resolve(7);
    // A promise settles once, so the 8 is ignored.
    loaded.resolve(8);
    EXPECT_EQ(journal, "");
    turns(5);
    EXPECT_EQ(journal, "1: got 7\nsecond waiter\n2: seven\n3: nothing wanted\n4: nothing given\n");

    journal.clear();
    // Even on a settled promise a step waits for the next turn and never runs inside then.
    loaded.promise().then(Callback([&](int number) { note("late " + std::to_string(number)); }));
    EXPECT_EQ(journal, "");
    turns(1);
    EXPECT_EQ(journal, "1: late 7\n");
}

TEST_F(Promises, NeverHealARejection)
{
    auto chain = [this](const Promise<int>& start) {
        // The chain has seven steps, and each costs a turn, whether its function runs or is passed
        // over. That is why a rejection reaches the first handler in turn 2.
        start.then(Callback([&] { note("then"); }))
            .otherwise(Callback([&](const std::string& reason) {
                note("first " + reason);
                // The value returned by a handler becomes the new reason; the promise stays
                // rejected. So the next then is skipped and the second handler gets 404.
                return 404;
            }))
            .then(Callback([&] { note("then"); }))
            .otherwise(Callback([&](int reason) { note("second " + std::to_string(reason)); }))
            .always(Callback([&] { note("always"); }))
            .otherwise(Callback([&](int reason) {
                note("kept " + std::to_string(reason));
                // Unlike in then, a promise returned here isn't waited for but becomes the reason
                // itself.
                return Promise<>();
            }))
            .otherwise(Callback([&](const Reason& reason) {
                note(reason.isPresent() ? "a promise as reason" : "no reason");
            }));
        turns(9);
        return std::exchange(journal, "");
    };
    EXPECT_EQ(chain(Promise<int>::rejected("lost")),
              "2: first lost\n4: second 404\n5: always\n6: kept 404\n7: a promise as reason\n");
    EXPECT_EQ(chain(Promise<int>::resolved(1)), "1: then\n3: then\n5: always\n");
}

TEST_F(Promises, EndWithAnErrorOnlyBehindTheFunctionThatThrew)
{
    Promise<> start = Promise<>::resolved();
    // A throw neither resolves nor rejects the promise behind it, so even always stays silent.
    // Other steps waiting on the same start still run, in the same turn.
    start.then([]() -> int { throw std::runtime_error("broken"); }).always(Callback([&] { note("never"); }));
    start.then(Callback([&] { note("others run"); }));
    turns(4);
    EXPECT_EQ(journal, "1: error\nothers run\n");
}

TEST_F(Promises, WaitForAllOrTheFirstFailure)
{
    Deferred<int> first, second;
    all<int>({first.promise(), second.promise()}).then(Callback([&](const std::vector<int>& values) {
        note(std::to_string(values[0]) + " " + std::to_string(values[1]));
    }));
    // One rejection is enough, although the first promise is still open. With no promises at all,
    // the result is there at once.
    all<int>({first.promise(), Promise<int>::rejected("no")}).otherwise(Callback([&] { note("failed"); }));
    all<void>({}).then(Callback([&] { note("empty"); }));
    // Settled before the first one, yet the values come in the order of the list: 1 2.
    second.resolve(2);
    turns(1);
    first.resolve(1);
    turns(1);
    EXPECT_EQ(journal, "1: failed\nempty\n1: 1 2\n");
}

class Window : public EventDispatcher {
public:
    int onLoaded(int number) { return shown = number; }
    int shown = 0;
};

TEST_F(Promises, DropStepsWithTheirOwner)
{
    size_t living = LivingObjects::count();
    auto held = std::make_shared<int>(1);
    {
        Ref<Window> window = make<Window>(), closed = make<Window>();
        Deferred<int> loaded, never;
        loaded.promise().then(Callback(window.get(), &Window::onLoaded)).then(Callback([&](int number) {
            note("shown " + std::to_string(number));
        }));
        loaded.promise().then(Callback(closed.get(), [this, held] { note("closed"); }));
        // One closure waits on a promise that gets its value, the other on one that never does.
        // With held itself that makes 3, and disposing the owner must bring it back to 1 in both
        // cases, even though the first step is already due.
        never.promise().then(Callback(closed.get(), [this, held] { note("closed"); }));
        loaded.resolve(5);
        closed->dispose();
        EXPECT_EQ(held.use_count(), 1);
        turns(2);
        EXPECT_EQ(window->shown, 5);
    }
    EXPECT_EQ(journal, "2: shown 5\n");
    // Steps that never ran must not keep anything alive either.
    EXPECT_EQ(LivingObjects::count(), living);
}

TEST(IdentityMaps, ForgetAnObjectWithItsEnd)
{
    IdentityMap<Window, std::string> blinking;
    Ref<Window> first = make<Window>(), second = make<Window>();
    blinking.set(*second, "fast");
    blinking.set(*first, "slow");
    // Replaces the value but keeps the entry's place, so the objects are still listed as second,
    // first.
    blinking.set(*first, "slower");
    EXPECT_EQ(*blinking.find(*first), "slower");
    EXPECT_EQ(blinking.objects(), (std::vector<Ref<Window>>{second, first}));
    first->dispose();
    // A disposed object is not taken in again, as nothing would remove its entry later.
    blinking.set(*first, "again");
    EXPECT_FALSE(blinking.has(*first));
    // The map holds no reference that keeps its objects alive: this was the last one, and the
    // entry goes with it.
    second = nullptr;
    EXPECT_EQ(blinking.size(), 0u);
}

TEST(IdentityMaps, MayEndWhileTheirValuesEndTheirObjects)
{
    struct Last : Counted {
        explicit Last(Ref<Window> other) : other(std::move(other)) {}
        ~Last() override { other->dispose(); }
        Ref<Window> other;
    };
    std::vector<Ref<Window>> windows;
    for (int i = 0; i < 20; ++i)
        windows.push_back(make<Window>());
    {
        IdentityMap<Window, Ref<Last>> map;
        // As 7 and 20 share no factor, each window is the target of exactly one value, and never
        // of its own: 0 leads to 3, 1 to 10. When the map ends, each value's destructor disposes a
        // window that may still have an entry in the map being torn down.
        for (size_t i = 0; i < windows.size(); ++i)
            map.set(*windows[i], make<Last>(windows[(i * 7 + 3) % windows.size()]));
    }
    for (const Ref<Window>& window : windows)
        EXPECT_TRUE(window->isDisposed());
}

}
}

/*
 * Checks that jobs run away from the loop's thread and that their results reach the callbacks on
 * it, while it runs its turns. A run that ends with jobs under way must call nobody back.
 */
#include "platform/base/Workers.h"
#include "platform/base/EventDispatcher.h"
#include "platform/base/Run.h"
#include "platform/base/Turns.h"

#include <gtest/gtest.h>

#include <thread>

namespace quenbrook {
namespace {

TEST(Workers, HandResultsOverOnTheLoop)
{
    RunScope run;
    std::thread::id home = std::this_thread::get_id();
    std::vector<std::string> results;
    auto note = [&](std::string& result) {
        EXPECT_EQ(std::this_thread::get_id(), home);
        results.push_back(result);
    };
    auto owner = make<EventDispatcher>();
    Workers::run<std::string>([=] { return std::this_thread::get_id() == home ? "home" : "away"; },
                              Callback(note));
    // A job that throws still calls back, with an empty string as its result.
    Workers::run<std::string>([]() -> std::string { throw std::runtime_error("broken"); }, Callback(note));
    Workers::run<std::string>([] { return "nobody listens"; }, Callback(owner.get(), note));
    owner->dispose();
    EXPECT_TRUE(results.empty());

    while (!Workers::isIdle()) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Turns::run();
    }
    // Jobs may end in any order, so the results are sorted before they are compared.
    std::sort(results.begin(), results.end());
    EXPECT_EQ(results, (std::vector<std::string>{"", "away"}));
    EXPECT_TRUE(Turns::isEmpty());
}

TEST(Workers, EndWithTheRunWhileBusy)
{
    RunScope run;
    for (int i = 0; i < 10; ++i)
        Workers::run<int>([i] { return i; }, Callback([](int&) { FAIL(); }));
}

}
}

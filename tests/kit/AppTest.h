#pragma once

#include "platform/runtime/Runtime.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace quenbrook {

// A run of the application on a clock that only goes on by `step`. An error that no handler catches fails the
// test, unless it was announced.
class AppTest : public testing::Test {
public:
    // Turns of 1/60 s until so many seconds have passed.
    void play(double seconds);
    // Until it is so, for some minutes at most. Answers whether it is.
    bool playUntil(const std::function<bool()>& condition);
    void step(double seconds = Loop::TURN) { runtime->loop().step(seconds); }

    // One uncaught error whose text contains this must come before the test ends.
    void expectError(std::string part) { expectedErrors.push_back(std::move(part)); }

    SteppedClock& clock() { return static_cast<SteppedClock&>(runtime->clock()); }

protected:
    explicit AppTest(Facts facts = {});
    // The run ends after the members of the test itself.
    ~AppTest() override;

    // Ends the application and starts it again, with `facts` as they are then.
    void restart();

    Facts facts;
    std::unique_ptr<Runtime> runtime;

private:
    void start();
    void end();
    void onError(std::exception_ptr error);

    std::function<void(std::exception_ptr)> boundary;
    std::vector<std::string> expectedErrors;
};

}

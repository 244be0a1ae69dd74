#include "tests/kit/AppTest.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

AppTest::AppTest()
{
    start();
}

void AppTest::start()
{
    runtime = std::make_unique<Runtime>(std::make_unique<SteppedClock>());
    runtime->scope().onError = [this](std::exception_ptr error) { onError(error); };
}

void AppTest::restart()
{
    runtime = nullptr;
    start();
}

AppTest::~AppTest()
{
    runtime = nullptr;
    for (const std::string& part : expectedErrors)
        ADD_FAILURE() << "this error did not come: " << part;
}

void AppTest::play(double seconds)
{
    for (long turns = std::lround(seconds / Loop::TURN); turns > 0; --turns)
        step();
}

void AppTest::onError(std::exception_ptr error)
{
    std::string text = "unknown error";
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        text = known.what();
    } catch (...) {
    }
    auto expected = std::find_if(expectedErrors.begin(), expectedErrors.end(), [&](const std::string& part) {
        return text.find(part) != std::string::npos;
    });
    if (expected == expectedErrors.end())
        ADD_FAILURE() << "uncaught error: " << text;
    else
        expectedErrors.erase(expected);
}

}

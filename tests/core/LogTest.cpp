#include "global/logs/Log.h"
#include "global/logs/GlobalSettings.h"
#include "global/logs/ObjectLog.h"
#include "global/logs/UncaughtErrorEventListener.h"
#include "otherutils/EventController.h"
#include "tests/kit/AppTest.h"

namespace quenbrook {
namespace {

class Logging : public AppTest {
protected:
    std::string written()
    {
        std::string lines = std::move(*GlobalSettings::log);
        GlobalSettings::log->clear();
        return lines;
    }
};

TEST_F(Logging, EachValueCarriesItsTime)
{
    clock().setZoneOffset(-180);
    log("a", 2.5);
    EXPECT_EQ(written(), "2025.06.15 18:06:40 a 2025.06.15 18:06:40 2.5 \n");

    *GlobalSettings::printLogTime = false;
    std::string appended, device;
    *GlobalSettings::additionLogFunction = Callback([&](const std::string& piece) { appended += piece; });
    GlobalSettings::setLogANE(Callback([&](const std::string& line) {
        device += line;
        throw std::runtime_error("the device has no log");
    }));
    log("b", "c");
    EXPECT_EQ(written(), "b c \n");
    EXPECT_EQ(appended, "b c \n");
    EXPECT_EQ(device, "bc");
    *GlobalSettings::additionLogFunction = {};
    GlobalSettings::setLogANE({});

    ObjectLog::of(Value::record({{"a", 1}, {"b", Value::list({2, 3})}, {"ssk", "secret"}}));
    EXPECT_EQ(written(), "[a] -> 1 \n[b] ->  \n\t[0] -> 2 \n\t[1] -> 3 \n[ssk] -> *** \n");

    *GlobalSettings::isLog = false;
    log("x");
    EXPECT_EQ(written(), "");
}

TEST_F(Logging, KeepsTheNewestLinesOfALongRun)
{
    std::string line(1 << 20, '.');
    for (int i = 0; i < 20; ++i)
        log(i, line);
    log("last");
    EXPECT_LT(GlobalSettings::log->size(), 12u << 20);
    EXPECT_TRUE(GlobalSettings::log->ends_with("last \n"));
    EXPECT_TRUE(GlobalSettings::log->find("19 ") != std::string::npos);
}

TEST_F(Logging, OneReportFollowsTheFirstUncaughtError)
{
    int reports = 0;
    Ref<UncaughtErrorEventListener> listener =
        make<UncaughtErrorEventListener>(runtime->nativeStage(), Callback([&reports] { ++reports; }));
    auto fail = [this](auto error) {
        expectError(error.what());
        runtime->loop().later(Callback([error] { throw error; }));
        step();
    };
    fail(SecurityError("refused"));
    play(4);
    EXPECT_EQ(reports, 0) << "a matter of security is only logged";
    fail(std::runtime_error("first"));
    play(1);
    fail(std::runtime_error("second"));
    play(1.9);
    EXPECT_EQ(reports, 0);
    play(4);
    EXPECT_EQ(reports, 1);
    for (const char* message : {"refused", "first", "second"})
        EXPECT_NE(GlobalSettings::log->find(message), std::string::npos) << message;
}

TEST_F(Logging, ListenersAreFoundThatWereNeverRemoved)
{
    Ref<EventDispatcher> target = make<EventDispatcher>(), owner = make<EventDispatcher>();
    int heard = 0;
    Listener forgotten = Callback(owner.get(), [&heard] { ++heard; });
    Listener removed = Callback(owner.get(), [&heard] { ++heard; });

    EventController::removeEventListener(nullptr, "tick", removed);
    EventController::addEventListener(target.get(), "tick", forgotten);
    EXPECT_TRUE(EventController::getAll().empty());
    EXPECT_FALSE(EventController::getDifference());

    EventController::setDebug(true);
    EventController::swapTrackAddListeners();
    EventController::swapTrackRemoveListeners();
    EventController::addEventListener(target.get(), "tick", removed);
    EventController::addEventListener(target.get(), "tick", forgotten);
    EventController::copyListeners();
    // Added anew it counts as new.
    EventController::removeEventListener(target.get(), "tick", forgotten);
    EventController::addEventListener(target.get(), "tick", forgotten);
    EventController::addEventListener(target.get(), "tick", forgotten);
    EventController::removeEventListener(target.get(), "tick", removed);

    auto left = EventController::getDifference();
    ASSERT_TRUE(left && left->size() == 1);
    EXPECT_TRUE(left->front().listener == forgotten);
    EXPECT_FALSE(EventController::getDifference());

    EventController::removeAllListeners();
    target->dispatchEventWith("tick");
    EXPECT_EQ(heard, 1);
}

}
}

/*
 * Starts a loaded game whose requests go to a faked server and reads from them what the game tells
 * by itself: windows opened and closed, texts in use, and that the player is still there. Windows
 * are reported only after a reply has asked for it with log_windows. The requests pile up in the
 * server's list, and heard moves a mark through it. The last test compares the game's clock with
 * its timer events instead.
 */
#include "global/AMF.h"
#include "global/GameTimer.h"
#include "gui/components/CommonWindow.h"
#include "gui/windows/InfoWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "platform/display/Display.h"
#include "platform/runtime/Timer.h"
#include "social/Social.h"
#include "social/adapters/IAdapter.h"
#include "social/request/ServiceProvider.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/GameTest.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;

// Reports carry a window's class name, so a test can pass for any window by choosing the name.
struct NamedWindow : CommonWindow {
    explicit NamedWindow(std::string name) : name(std::move(name)) {}
    std::string getClassName() const override { return name; }
    std::string name;
};

// A loaded game, and what it tells the server by itself.
class Reports : public GameTest {
protected:
    Reports()
    {
        startGame();
        loadArt(ResourcesList::all(), {"window_anims"});
        play(0.2);
        server = &FakeTransport::install();
        server->answer("api.php", {.body = std::string(textOf(Amf3::encode(Value::record())))});
        // The provider and the extra argument have to be in place before the player is loaded, as
        // loading already sends a request. "cw" is a function, so each request carries the last
        // window as it is at the moment of sending.
        Social::setProvider(make<ServiceProvider>("http://game/", "api.php", Ref(Social::adapter()), "key"));
        Social::setAdditionalArguments({{"cw", [] { return Value(Game::getLastWin()); }}});
        startPlayer();
        loadPlayer(Value::record({{"tm", 1'000'000}}));
    }

    void showAndHide(const std::string& name)
    {
        Ref<CommonWindow> window = make<NamedWindow>(name);
        window->show();
        play(2);
        window->hide();
        play(2);
    }
    // Action, event and last window of all requests since the last call.
    std::vector<std::string> heard()
    {
        std::vector<std::string> result;
        // The mark stays where the loop ends, so the next call starts with the first request not
        // yet read.
        for (; seen < server->sent.size(); ++seen) {
            // Without a question mark, find gives npos, and adding 1 wraps it to 0, so the whole
            // address is then searched.
            const std::string& address = server->sent[seen].address;
            std::string line;
            for (const std::string& pair : split(address.substr(address.find('?') + 1), "&"))
                for (const char* name : {"act=", "action=", "cw="})
                    if (pair.starts_with(name))
                        line += (line.empty() ? "" : " ") + pair.substr(pair.find('=') + 1);
            // An empty value still brings its space along, which is why a request with no last
            // window ends in a blank, as in "gl fllogs ".
            result.push_back(line);
        }
        return result;
    }

    FakeTransport* server;
    size_t seen = 0;
};

TEST_F(Reports, TellOfWindowsOnceTheServerAsks)
{
    // This is the request made by loading the player in the fixture.
    EXPECT_THAT(heard(), ElementsAre("gl fllogs "));
    showAndHide("ShopWindow");
    EXPECT_THAT(heard(), ElementsAre());
    AMF::read(Value::record({{"user", Value::record()}, {"log_windows", 1}}));
    showAndHide("GiftWindow");
    showAndHide("BankWindow");
    // A message is no place from which the player could come.
    InfoWindow::ofOk("", "");
    play(2);
    // The bank's two reports name GiftWindow as well: the bank doesn't become the last window
    // itself, so the server learns where the player came from. The message sends no report, but
    // leaves the last window empty.
    EXPECT_THAT(heard(), ElementsAre("winOpen fllogs GiftWindow", "winClose fllogs GiftWindow",
                                     "winOpen fllogs GiftWindow", "winClose fllogs GiftWindow"));
    EXPECT_EQ(Game::getLastWin(), "");
}

TEST_F(Reports, TheNextWindowTellsWhichTextsAreInUse)
{
    Value user = Value::record({{"lang_stats", 1}});
    AMF::read(Value::record({{"user", user}, {"log_windows", 1}}));
    $("first_key");
    $("second_key");
    std::vector<std::string> told;
    for (const char* name : {"GiftWindow", "ShopWindow"}) {
        // The index of the first request that the coming window causes, which is the one for its
        // opening.
        size_t before = server->sent.size();
        showAndHide(name);
        ASSERT_GT(server->sent.size(), before);
        Value opened = *Amf3::decode(bytesOf(server->sent[before].body));
        told.push_back(opened["lang_stats"].dump());
    }
    // The keys used so far go out with the first window and are then cleared, so the second has
    // none to tell.
    EXPECT_THAT(told, ElementsAre(testing::HasSubstr("-> first_key\n"), ""));
}

TEST_F(Reports, ThePlayerIsThereAsLongAsTheSessionIsHis)
{
    // Drops the request made by loading.
    heard();
    // Goes second by second, as the game would, and not in one long step.
    auto wait = [this](int seconds) {
        for (int second = 0; second < seconds; ++second)
            step(1);
    };
    wait(59);
    EXPECT_THAT(heard(), ElementsAre());
    // The report comes once a minute: none after 59 seconds, one by 61. The clock stands at the
    // loaded 1'000'000 plus these 61.
    wait(2);
    EXPECT_THAT(heard(), ElementsAre("online "));
    EXPECT_EQ(GameTimer::get(), 1'000'061u);
    GameTimer::stopOnline();
    // Long enough for two more reports, had they not been stopped.
    wait(130);
    EXPECT_THAT(heard(), ElementsAre());
}

TEST_F(Reports, OnlyTheClockGoesOnWhileTheDisplayStands)
{
    int ticks = 0;
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER, Callback([&ticks] { ++ticks; }));
    uint32_t before = GameTimer::get();
    step(1);
    EXPECT_EQ(ticks, 1);
    // With the display stopped the timer sends no events, but the clock still moves: 1 second
    // before and 5 during the stop make 6.
    Display::current().stop();
    for (int second = 0; second < 5; ++second)
        step(1);
    EXPECT_EQ(ticks, 1);
    EXPECT_EQ(GameTimer::get(), before + 6);
    Display::current().start();
    step(1);
    // One tick for the new second; the five that were missed aren't made up for.
    EXPECT_EQ(ticks, 2);
}

}
}

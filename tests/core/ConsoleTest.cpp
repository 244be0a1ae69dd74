#include "global/Cheats.h"
#include "global/logs/GlobalSettings.h"
#include "platform/display/Overlay.h"
#include "platform/display/Stage.h"
#include "tests/core/LoadedGameTest.h"

namespace quenbrook {
namespace {

class Console : public LoadedGameTest {
protected:
    Console() : console(*Game::getCheats()) {}

    void pressKey(int code)
    {
        KeyboardEvent event(KeyboardEvent::KEY_UP, code);
        Game::getStage()->dispatchEvent(event);
    }

    Cheats& console;
};

TEST_F(Console, ShowsForTestersAlone)
{
    constexpr int belowEscape = 192;
    EXPECT_FALSE(console.isShown());
    pressKey(belowEscape);
    EXPECT_TRUE(console.isShown());
    EXPECT_EQ(console.parent(), Game::getStage());
    pressKey(belowEscape);
    EXPECT_FALSE(console.isShown());

    Game::initUser(Value::record({{"user", Value::record()}}));
    pressKey(belowEscape);
    EXPECT_FALSE(console.isShown()) << "another account plays now";
    Cheats::mobileShow();
    EXPECT_FALSE(console.isShown());
}

TEST_F(Console, RunsWhatIsTypedAndHides)
{
    console.show();
    EXPECT_EQ(Overlay::current().numChildren(), 1);
    runtime->nativeStage().enterText("WIN; now!");
    step();
    runtime->nativeStage().pressKey(KeyCode::ENTER);
    step();
    EXPECT_NE(GlobalSettings::log->find("Command: WIN now \n"), std::string::npos);
    EXPECT_FALSE(console.isShown());
    EXPECT_FALSE(console.parent());
    EXPECT_EQ(Overlay::current().numChildren(), 0);
}

TEST_F(Console, CommandsOfALevelDoNothingWithoutOne)
{
    for (const char* command : {"win", "winsb", "lose", "moves 5 9", "combo x", "shake", "showboost", "idle",
                                "editor", "unknown", ""})
        EXPECT_NO_THROW(console.run(command)) << command;
}

}
}

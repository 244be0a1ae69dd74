#include "global/Cheats.h"
#include "global/logs/GlobalSettings.h"
#include "platform/display/Overlay.h"
#include "platform/display/Stage.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {
namespace {

class Console : public GameTest {
protected:
    Console()
    {
        startGame();
        loadArt();
        Game::initMainController();
        console = make<Cheats>();
    }

    Ref<Cheats> console;
};

TEST_F(Console, RunsWhatIsTypedAndHides)
{
    console->show();
    EXPECT_EQ(console->parent(), Game::getStage());
    EXPECT_EQ(Overlay::current().numChildren(), 1);
    runtime->nativeStage().enterText("WIN; now!");
    step();
    runtime->nativeStage().pressKey(KeyCode::ENTER);
    step();
    EXPECT_NE(GlobalSettings::log->find("Command: WIN now \n"), std::string::npos);
    EXPECT_FALSE(console->parent());
    EXPECT_EQ(Overlay::current().numChildren(), 0);
}

TEST_F(Console, CommandsOfALevelDoNothingWithoutOne)
{
    for (const char* command :
         {"win", "winsb", "lose", "moves 5 9", "combo x", "shake", "showboost", "idle", "unknown", ""})
        EXPECT_NO_THROW(console->run(command)) << command;
}

}
}

#include "core/buildSettings/BuildType.h"
#include "customDisplayObjects/ClipCommon.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/PlayPanel.h"
#include "platform/base/Counted.h"
#include "platform/display/Overlay.h"
#include "platform/display/Stage.h"
#include "platform/runtime/NativeStage.h"
#include "tests/kit/Sight.h"
#include "tests/tour/Newcomer.h"

#include <fstream>
#include <random>

namespace quenbrook {
namespace {

// A player who touches whatever can be touched, presses the back key, turns the device, has a poor
// connection, and whose game is killed or loaded anew at times. QUENBROOK_WHIM_TURNS=20000 lets him play some
// hundred levels and tells how much memory the game holds meanwhile.
class Whim : public Newcomer {
protected:
    Whim()
    {
        facts.actAs(BuildType::MOBILE_ANDROID);
        facts.keys["storeKey"] = settings.storeKey = "store";
        startServer();
    }

    int chance(int below) { return std::uniform_int_distribution(0, below - 1)(random); }

    void touchSomething()
    {
        const std::vector<const ClipCommon*> all = buttons();
        if (all.empty())
            return;
        const DisplayObject& button = *all[chance(all.size())];
        last = describe(&button);
        touch(Fingers::middleOf(button));
    }
    // The system ends the game. Whatever the server had confirmed is still there afterwards.
    void killGame()
    {
        const int experience = Game::getUser()->getExpAbsolute();
        losesReply = false;
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded() && Game::getMainContainer()->getAreaContainer(); }));
        EXPECT_GE(Game::getUser()->getExpAbsolute(), experience);
        wasPlaying = false;
    }
    // Another device has played, whatever was going on here.
    void restart()
    {
        const MainContainer& screens = *Game::getMainContainer();
        losesReply = false;
        Game::getMainContainer()->start();
        ASSERT_TRUE(waitUntil([&] { return screens.getAreaContainer() && !screens.getPreloader(); }, 60))
            << "no map after " << last;
        wait(3);
        expectOnlyTheScreens();
        wasPlaying = false;
    }
    void answerSomething()
    {
        const std::vector<Ref<OverlayButton>> all = answers();
        touchPanel(all[chance(all.size())]->getBounds(&Overlay::current()).center());
    }
    void act()
    {
        const int whim = chance(1000);
        if (!answers().empty())
            answerSomething();
        else if (whim < 3)
            killGame();
        else if (whim < 6)
            restart();
        else if (whim < 20)
            runtime->nativeStage().pressKey(KeyCode::BACK);
        else if (whim < 40)
            runtime->nativeStage().resize(800 + chance(1200), 600 + chance(400));
        else if (whim < 60)
            losesReply = true;
        else if (whim < 900 && playMove())
            return;
        else if (whim < 600 && isIdle())
            goOn();
        else
            touchSomething();
    }
    void tellProgress() const
    {
        std::string pages;
        std::ifstream("/proc/self/statm") >> pages >> pages;
        std::printf("level %d, player level %d, %zu objects, %d MB\n", levels, Game::getUser()->getLevel(),
                    LivingObjects::count(), std::atoi(pages.c_str()) / 256);
    }

    std::mt19937 random{7};
    std::atomic<bool> losesReply = false;
    int levels = 0;
    bool wasPlaying = false;
};

TEST_F(Whim, NeverGetsStuck)
{
    enter({"whim", 1600, 740, "en"});
    setFault([this](const server::Request&) -> std::optional<Bytes> {
        return losesReply.exchange(false) ? std::optional(Bytes()) : std::nullopt;
    });
    const char* wanted = std::getenv("QUENBROOK_WHIM_TURNS");
    const int turns = wanted ? std::atoi(wanted) : 400;
    for (int turn = 0; turn < turns && !HasFailure(); ++turn) {
        act();
        wait(0.5);
        ASSERT_TRUE(waitUntil([] { return Game::getStage()->touchable() || !answers().empty(); }, 60))
            << "touches stay locked after " << last;
        const bool isPlaying = Game::getMainContainer()->getGameContainer() != nullptr;
        if (isPlaying && !wasPlaying) {
            // Enough energy for the next one.
            serverClockShift += 600;
            if (++levels % 10 == 0)
                tellProgress();
        }
        wasPlaying = isPlaying;
    }
    EXPECT_GT(levels, 0);
    setFault({});
    // The game stands still below a question of the system.
    if (!answers().empty())
        answerSomething();
    closeWindows();
    expectTrueCounts();
    RecordProperty("levels", levels);
}

}
}

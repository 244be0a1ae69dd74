#include "global/controllers/MainController.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "platform/display/Stage.h"
#include "tests/core/LoadedGameTest.h"
#include "userData/UserData.h"
#include "userData/maps/UserMaps.h"

namespace quenbrook {
namespace {

class Flow : public LoadedGameTest {
protected:
    Flow() { patch({{"maps", Value::record({{"id:1", 1}})}}); }
    static bool isTouchable() { return Game::getStage()->touchable(); }
    static HudContainer& hud() { return *Game::getMainContainer()->getHudContainer(); }

    Ref<UserMap> map{Game::getUser()->getMaps()->getById(1)};
};

TEST_F(Flow, ACallerIsToldWhenTheNextWindowShows)
{
    patch({{"energy", energyRecord(-1)}});
    // The first click opens the window in any case.
    Game::getMainController()->toMap(*map, nullptr, nullptr, {.onStartShow = count});
    play(0.1);
    EXPECT_EQ(calls, 0);
    EXPECT_FALSE(isTouchable());

    Ref<CommonWindow> next = make<CommonWindow>();
    next->show();
    play(1);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(isTouchable());
}

TEST_F(Flow, AReplayWithoutEnergyTellsItsCallerAtOnce)
{
    patch({{"energy", energyRecord(-1)}});
    Game::getMainController()->toMap(*map, nullptr, nullptr, {.replayClick = true, .onStartShow = count});
    EXPECT_EQ(calls, 1);
    // The window for more energy has come.
    play(1.5);
    EXPECT_TRUE(isTouchable()) << "no window is awaited";
}

// The server has ended the portal's quest.
class Portal : public MainController {
public:
    using MainController::MainController;
    using MainController::onPortalOpened;
};

TEST_F(Flow, ThePortalChangesThePlayerBehindItsBars)
{
    Ref<Portal> portal = make<Portal>(*Game::getMainContainer());
    portal->onPortalOpened(Value::record({{"user", Value::record({{"items", bag({{coins, 500}})}})}}), 1);
    auto isPaid = [] { return Game::getUser()->getMoney1() == 500; };
    play(0.9);
    EXPECT_FALSE(isPaid());
    EXPECT_FALSE(isTouchable());
    play(0.2);
    EXPECT_TRUE(isPaid());
    EXPECT_EQ(hud().alpha(), 0);
    play(1.8);
    EXPECT_FALSE(isTouchable());
    play(0.2);
    EXPECT_TRUE(isTouchable());
    play(1);
    EXPECT_EQ(hud().alpha(), 1);
}

}
}

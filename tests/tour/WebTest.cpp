#include "core/buildSettings/BuildType.h"
#include "global/Cheats.h"
#include "global/controllers/MainController.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/settingsPanel/AbstractSettingsPanel.h"
#include "platform/display/Overlay.h"
#include "platform/display/Stage.h"
#include "social/Queries.h"
#include "tests/tour/TourKit.h"

namespace quenbrook {
namespace {

// The game in a window on a desk.
class WebTour : public TourKit {
protected:
    WebTour()
    {
        facts.actAs(BuildType::WEB_LOCAL);
        facts.screenWidth = 1920;
        facts.screenHeight = 1200;
        settings.isForTesters = true;
        startServer();
        device = {"web", 1280, 720, "en"};
        facts.isHeadless = false;
        facts.windowWidth = device.width;
        facts.windowHeight = device.height;
        open();
        // Beginners have no settings yet.
        changeRecord([](const Value& user) { user.set("level", 5); });
        open();
        closeWindows();
    }
    // The page has logged the player in.
    void open()
    {
        startClient();
        EXPECT_TRUE(waitFor([] { return Game::isLoaded() && Game::inArea(); }));
        wait(3);
    }

    static double shapeOfStage()
    {
        return double(Game::getStage()->stageWidth()) / Game::getStage()->stageHeight();
    }
    void switchFullScreen()
    {
        const Clip& panel = *Game::getMainContainer()->getHudContainer()->getSettingsPanel();
        tap(*panel.getChildAt(2));
        // The window changes with the system's own news of the mouse.
        const DisplayObject& button = dynamic_cast<const Clip&>(*panel.getChildAt(1)).need("btn_fullscreen");
        press(Fingers::middleOf(button) *
              (double(runtime->nativeStage().width()) / Game::getStage()->stageWidth()));
        picture("settings");
        tap(*panel.getChildAt(2));
    }
    bool isWindowFilled() const
    {
        const NativeStage& window = runtime->nativeStage();
        return std::abs(shapeOfStage() - double(window.width()) / window.height()) < 0.01;
    }
    // In pixels of the window.
    void press(Point place)
    {
        runtime->nativeStage().press(1, place);
        runtime->nativeStage().lift(1, place);
        wait(1);
    }
};

TEST_F(WebTour, FillsTheWindowThatThePlayerChose)
{
    EXPECT_EQ(runtime->nativeStage().width(), 1280);
    EXPECT_TRUE(isWindowFilled());
    picture("map");
    switchFullScreen();
    EXPECT_NE(runtime->nativeStage().width(), 1280);
    EXPECT_TRUE(isWindowFilled());
    picture("full-screen");
    switchFullScreen();
    EXPECT_EQ(runtime->nativeStage().displayState(), "normal");
    EXPECT_TRUE(isWindowFilled());
}

TEST_F(WebTour, GoesOnAfterALostConnectionAndARefusal)
{
    int answers = 0;
    const auto onAnswer = Callback([&answers](const Value&) { ++answers; });
    http = nullptr;
    Queries::getUserInfoData(onAnswer);
    wait(5);
    picture("lost");
    startServer();
    tap("Try again");
    wait(3);
    EXPECT_EQ(answers, 1);
    // There is no such offer.
    Queries::getOfferReward(7, "Window", onAnswer);
    wait(1);
    EXPECT_EQ(answers, 2);
    EXPECT_FALSE(topWindow());
    EXPECT_TRUE(Game::getStage()->touchable());
}

TEST_F(WebTour, TestersTryLevelsInTheEditor)
{
    const auto isOpen = [] { return Overlay::current().numChildren() > 0; };
    runtime->nativeStage().releaseKey(KeyCode::BELOW_ESCAPE);
    wait(1);
    picture("console");
    tap("Editor");
    ASSERT_TRUE(waitUntil(isOpen, 20));
    picture("editor");
    press({30, 52});
    picture("editor-level");
    press({1100, 15});
    ASSERT_TRUE(waitUntil([] { return Game::inGame(); }, 20));
    EXPECT_FALSE(isOpen());
    wait(5);
    Game::getMainController()->testWin();
    EXPECT_TRUE(waitUntil(isOpen, 20));
    press({1250, 15});
    EXPECT_TRUE(waitUntil([] { return Game::inArea(); }, 20));
}

}
}

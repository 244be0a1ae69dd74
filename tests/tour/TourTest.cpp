#include "game/GameFieldController.h"
#include "game/area/AreaContainer.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/cells/GameFieldMatrix.h"
#include "game/combinations/CombinationCandidate.h"
#include "game/gameObjects/GameObject.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/PlayPanel.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/windows/LevelUpWindow2.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "gui/windows/gameWindows/NewLocationWindow2.h"
#include "localization/Localization.h"
#include "platform/display/Stage.h"
#include "resources/MissingArt.h"
#include "staticData/StaticData.h"
#include "staticData/maps/Map.h"
#include "staticData/maps/Maps.h"
#include "tests/kit/Fingers.h"
#include "tests/kit/OnlineTest.h"
#include "tests/kit/Screenshot.h"
#include "tests/kit/Sight.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

// Somebody new walks through the game, touch by touch, against its real server. Pictures of all that he sees
// are saved in build/scenes/.
class Tour : public OnlineTest {
protected:
    ~Tour() override { EXPECT_THAT(MissingArt::lines(), testing::IsEmpty()); }

    void enter(const std::string& device, int width, int height)
    {
        name = device;
        facts.isHeadless = false;
        facts.windowWidth = width;
        facts.windowHeight = height;
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded() && Game::getMainContainer()->getAreaContainer(); }));
        wait(1);
        picture("start");
        tap($("play"));
        wait(3);
        picture("map");
    }
    // Faster than life, but the server must get its turn.
    void wait(double seconds)
    {
        for (; seconds > 0; seconds -= 0.05) {
            step(0.05);
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    }
    bool waitUntil(const std::function<bool()>& condition, double seconds)
    {
        for (; seconds > 0 && !condition(); seconds -= 0.25)
            wait(0.25);
        return condition();
    }
    template <typename Window>
    Window* waitForWindow(double seconds = 40)
    {
        Window* found = nullptr;
        waitUntil(
            [&found] {
                found = dynamic_cast<Window*>(Game::getMainContainer()->getWindowContainer()->getTopWindow());
                return found && found->isShown();
            },
            seconds);
        return found;
    }
    void tapAnywhere(const DisplayObject& object)
    {
        fingers.press(object);
        step();
        fingers.release();
        step();
    }
    // Whatever shows this text, a named part of the top window, or the object itself.
    void tap(const std::string& text)
    {
        CommonWindow* window = Game::getMainContainer()->getWindowContainer()->getTopWindow();
        const DisplayObject* found = window ? window->getContent().find(text) : nullptr;
        if (!found)
            found = findText(*Game::getStage(), text);
        ASSERT_TRUE(found) << "nothing says " << text;
        tap(*found);
    }
    void tap(const DisplayObject& object)
    {
        const Point place = Fingers::middleOf(object);
        const DisplayObject* hit = Game::getStage()->hitTest(place);
        EXPECT_TRUE(reaches(hit, object))
            << "a finger on " << describe(&object) << " touches " << describe(hit);
        fingers.press(place);
        step();
        fingers.release();
        wait(1.5);
    }
    // Swaps by touch until the level is over.
    void playLevel()
    {
        for (int turn = 0; turn < 60; ++turn) {
            GameContainer* screen = Game::getMainContainer()->getGameContainer();
            if (!screen || screen->getController()->isFinished())
                return;
            wait(0.3);
            if (!Game::getStage()->touchable())
                continue;
            std::optional<CombinationCandidate> move =
                screen->getController()->getCanvas()->getMatrix()->findCandidate();
            if (!move)
                continue;
            fingers.press(*move->getObject1());
            step();
            fingers.moveTo(Fingers::middleOf(*move->getObject2()));
            step();
            fingers.release();
            wait(1);
        }
    }
    void picture(const std::string& what) { saveScreenshot("tour-" + name + "-" + what); }

    std::string name;
    Fingers fingers;
};

TEST_F(Tour, TheMap)
{
    enter("phone", 1600, 740);
    MainContainer& screens = *Game::getMainContainer();
    const Map& bakery = *Game::getStaticData()->getMaps()->getById(1);
    tap(*screens.getAreaContainer()->getMapClip(bakery));
    wait(1);
    picture("enter-half");
    wait(3);
    picture("enter");
    tap(*dynamic_cast<GameEnterWindow2&>(*screens.getWindowContainer()->getTopWindow()).getPlayButton());
    wait(1);
    picture("curtain");
    wait(5);
    picture("ribbon");
    wait(4);
    picture("first-lesson");
    tap("btn_ok");
    picture("level");
    playLevel();
    picture("won");
    GameWinWindow2* prize = waitForWindow<GameWinWindow2>();
    ASSERT_TRUE(prize);
    wait(3);
    picture("prize");
    tapAnywhere(*prize);
    wait(6);
    picture("prize-open");
    tap("btn_ok");
    ASSERT_TRUE(waitUntil([&] { return screens.getAreaContainer() != nullptr; }, 10));
    ASSERT_TRUE(waitForWindow<LevelUpWindow2>());
    wait(4);
    picture("level-up");
    tap("btn_ok");
    wait(4);
    picture("back");
    // The copper key opens the mill.
    tap(*screens.getAreaContainer()->getMapClip(*Game::getStaticData()->getMaps()->getById(Map::LIBRARY)));
    ASSERT_TRUE(waitForWindow<MapLockedWindow2>());
    wait(3);
    picture("locked");
    tap("center.btn_ok");
    wait(1);
    picture("unlocking");
    ASSERT_TRUE(waitForWindow<NewLocationWindow2>());
    wait(3);
    picture("new-location");
    tap("center.btn_ok");
    for (int i = 0; i < 4; ++i) {
        wait(2);
        picture("quest-" + std::to_string(i));
    }
    // The first quest is taken, and its place can be played.
    tap(screens.getHudContainer()->getPlayPanel()->getButton());
    ASSERT_TRUE(waitForWindow<QuestsWindow2>());
    wait(5);
    picture("first-quest");
    tap("btn_close");
    wait(1);
    picture("led-no-more");
    tap(*screens.getAreaContainer()->getMapClip(*Game::getStaticData()->getMaps()->getById(Map::LIBRARY)));
    EXPECT_TRUE(waitForWindow<GameEnterWindow2>());
}

}
}

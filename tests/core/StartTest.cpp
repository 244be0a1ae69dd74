#include "core/Game.h"
#include "core/Main.h"
#include "core/Qdmatch3Mobile.h"
#include "global/Settings.h"
#include "global/gameEvents/GameEvent.h"
#include "global/gameEvents/GameEventController.h"
#include "global/gameEvents/OrientationEvent.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "tests/kit/AppTest.h"

namespace quenbrook {
namespace {

// The application as `main` starts it, with the art that the build packs.
class Start : public AppTest {
protected:
    Start() { facts.applicationFolder = PROJECT_ROOT "/build/assets"; }
    ~Start() override { end(); }

    void start()
    {
        restart();
        application = make<Qdmatch3Mobile>(runtime->nativeStage());
        play(0.1);
    }
    void end()
    {
        if (Ref<Qdmatch3Mobile> ended = std::exchange(application, nullptr))
            ended->dispose();
    }

    Ref<Qdmatch3Mobile> application;
};

TEST_F(Start, TheStageHasTheScreensShapeAndRoomForTheDesign)
{
    start();
    struct Case {
        int width, height, stageWidth, stageHeight;
    };
    const Case cases[] = {{1920, 1080, 1156, 650},
                          {1080, 1920, 900, 1600},
                          {2048, 1536, 900, 675},
                          {900, 650, 900, 650},
                          {800, 480, 1083, 650}};
    for (const Case& screen : cases) {
        runtime->nativeStage().resize(screen.width, screen.height);
        step();
        EXPECT_EQ(Game::getStage()->stageWidth(), screen.stageWidth) << screen.width;
        EXPECT_EQ(Game::getStage()->stageHeight(), screen.stageHeight) << screen.width;
    }
}

TEST_F(Start, OneTurnOfThePhoneIsToldOnce)
{
    start();
    std::vector<Orientation> told;
    Ref<EventDispatcher> listener = make<EventDispatcher>();
    Game::getInstance()->addEventListener(OrientationEvent::CHANGE,
                                          Callback(listener.get(), [&told](OrientationEvent& event) {
                                              told.push_back(event.getOrientation());
                                          }));
    for (Point size : {Point{800, 600}, Point{600, 800}, Point{700, 900}}) {
        runtime->nativeStage().resize(int(size.x), int(size.y));
        step();
    }
    EXPECT_EQ(told, std::vector<Orientation>{Orientation::PORTRAIT});
}

TEST_F(Start, DeviceAndDescriptorDecideLanguageAndVersion)
{
    facts.language = "en-GB";
    facts.version = "1.4.7.12";
    start();
    EXPECT_EQ(*Settings::LOCALE, "en");
    EXPECT_EQ(Main::getVersion(), "1.4.7");

    end();
    facts.language = "fr";
    facts.version = "2.1";
    start();
    EXPECT_EQ(*Settings::LOCALE, "fr");
    EXPECT_EQ(Main::getVersion(), "2.1");
}

TEST_F(Start, TheStageIsTouchableAgainWhenEveryLockIsGivenBack)
{
    start();
    Stage& stage = *Game::getStage();
    TouchLock first = Game::touchLock(), second = Game::touchLock();
    first.release();
    first.release();
    EXPECT_FALSE(stage.touchable());
    {
        TouchLock moved = std::move(second);
        EXPECT_FALSE(stage.touchable());
    }
    EXPECT_TRUE(stage.touchable());
    Game::touchUnlock();
    EXPECT_TRUE(stage.touchable());

    first = Game::touchLock();
    second = Game::touchLock();
    Game::touchUnlock(true);
    EXPECT_TRUE(stage.touchable()) << "forced, though a lock is left";
    TouchLock third = Game::touchLock();
    EXPECT_FALSE(stage.touchable());
}

TEST_F(Start, StepsOfTheGameAreHeardOnTheGame)
{
    start();
    std::vector<std::string> heard;
    Ref<EventDispatcher> listener = make<EventDispatcher>();
    for (const char* type : {GameEventTypes::TO_AREA, GameEventTypes::TO_GAME, GameEventTypes::ON_BOOST_USED})
        Game::getInstance()->addEventListener(
            type, Callback(listener.get(), [&heard](Event& event) { heard.push_back(event.type); }));
    Game::getGameEventController()->toGame(nullptr);
    Game::getGameEventController()->toArea();
    EXPECT_EQ(heard, (std::vector<std::string>{GameEventTypes::TO_GAME, GameEventTypes::TO_AREA}));
}

TEST_F(Start, WhatIsNotMadeYetAnswersNone)
{
    EXPECT_EQ(Game::getInstance(), nullptr);
    EXPECT_FALSE(Game::isLoaded());
    start();
    EXPECT_EQ(Game::getUser(), nullptr);
    EXPECT_EQ(Game::getChecks(), nullptr);
    EXPECT_EQ(Game::getMainController(), nullptr);
    EXPECT_EQ(Game::getLevel(), "");
    EXPECT_EQ(Game::getLastWin(), "");
    EXPECT_FALSE(Game::isLoaded());
}

}
}

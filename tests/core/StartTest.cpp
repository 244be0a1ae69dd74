#include "core/Main.h"
#include "global/Settings.h"
#include "global/gameEvents/GameEvent.h"
#include "global/gameEvents/GameEventController.h"
#include "global/gameEvents/OrientationEvent.h"
#include "staticData/levels/Level.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {
namespace {

class Start : public GameTest {};

TEST_F(Start, TheStageHasTheScreensShapeAndRoomForTheDesign)
{
    startGame();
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
    startGame();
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
    startGame();
    EXPECT_EQ(*Settings::LOCALE, "en");
    EXPECT_EQ(Main::getVersion(), "1.4.7");

    facts.language = "fr";
    facts.version = "2.1";
    startGame();
    EXPECT_EQ(*Settings::LOCALE, "fr");
    EXPECT_EQ(Main::getVersion(), "2.1");
}

TEST_F(Start, TheStageIsTouchableAgainWhenEveryLockIsGivenBack)
{
    startGame();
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
    Game::setAsking(true);
    EXPECT_TRUE(stage.touchable());
    second = Game::touchLock();
    EXPECT_TRUE(stage.touchable()) << "who is asked can answer";
    Game::setAsking(false);
    EXPECT_FALSE(stage.touchable());
}

TEST_F(Start, StepsOfTheGameAreHeardOnTheGame)
{
    startGame();
    std::vector<std::string> heard;
    std::vector<Level*> levels;
    Ref<EventDispatcher> listener = make<EventDispatcher>();
    for (const char* type : {GameEventTypes::TO_AREA, GameEventTypes::TO_GAME, GameEventTypes::ON_BOOST_USED})
        Game::getInstance()->addEventListener(type, Callback(listener.get(), [&](Event& event) {
                                                  heard.push_back(event.type);
                                                  levels.push_back(event.dataAs<BoostUse>().level);
                                              }));
    Ref<Level> level = make<Level>(1);
    Game::getGameEventController()->toGame(level.get());
    Game::getGameEventController()->toArea();
    Game::getGameEventController()->onBoostUsed(nullptr, level.get());
    EXPECT_EQ(heard, (std::vector<std::string>{GameEventTypes::TO_GAME, GameEventTypes::TO_AREA,
                                               GameEventTypes::ON_BOOST_USED}));
    EXPECT_EQ(levels, (std::vector<Level*>{nullptr, nullptr, level.get()}));
}

TEST_F(Start, WhatIsNotMadeYetAnswersNone)
{
    EXPECT_EQ(Game::getInstance(), nullptr);
    EXPECT_FALSE(Game::isLoaded());
    startGame();
    EXPECT_EQ(Game::getUser(), nullptr);
    EXPECT_EQ(Game::getChecks(), nullptr);
    EXPECT_EQ(Game::getMainController(), nullptr);
    EXPECT_EQ(Game::getLevel(), "");
    EXPECT_EQ(Game::getLastWin(), "");
    EXPECT_FALSE(Game::isLoaded());
}

}
}

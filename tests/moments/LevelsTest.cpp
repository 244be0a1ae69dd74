#include "customDisplayObjects/ClipCommon.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "global/controllers/MainController.h"
#include "gui/MapPreloader.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameLoseWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "staticData/maps/Map.h"
#include "staticData/maps/Maps.h"
#include "tests/kit/Sight.h"
#include "tests/moments/Moments.h"
#include "userData/maps/UserMaps.h"

#include <iostream>

namespace quenbrook {
namespace {

class MomentsOfLevels : public Moments {
protected:
    void startLevel()
    {
        Game::getMainContainer()->startGame({.userMap = Ref(Game::getUser()->getMaps()->getById(1))});
        ASSERT_TRUE(waitUntil([] { return GameFieldController::getInstance() != nullptr; }, 40));
        wait(10);
        closeWindows();
    }
    // Until the board has taken it.
    void move()
    {
        const int before = level().getStats()->getMovesLeft();
        for (int turn = 0; turn < 40 && level().getStats()->getMovesLeft() == before; ++turn) {
            playMove();
            wait(0.5);
        }
    }
    static bool collects() { return !level().getCanvas()->getCollectingCount().empty(); }
    static GameFieldController& level() { return *GameFieldController::getInstance(); }
};

TEST_F(MomentsOfLevels, First)
{
    enterAsNewcomer();
    disturb("first level");
    tap(*Game::getMainContainer()->getAreaContainer()->getMapClip(
        *Game::getStaticData()->getMaps()->getById(1)));
    auto* before = waitForWindow<GameEnterWindow2>();
    ASSERT_TRUE(before);
    wait(3);
    tap(*before->getPlayButton());
    wait(9);
}

TEST_F(MomentsOfLevels, Won)
{
    reachMap();
    startLevel();
    for (int turn = 0; turn < 20 && !collects(); ++turn) {
        playMove();
        waitUntil([] { return collects(); }, 3);
    }
    ASSERT_TRUE(collects());
    disturb("won level");
    level().getLevel()->getTargets().getNeedObjects() = {
        make<ObjectCount>(level().getCanvas()->getCollectingCount().begin()->first, 1)};
    auto* prize = waitForWindow<GameWinWindow2>(60);
    ASSERT_TRUE(prize);
    wait(2);
    touch(Fingers::middleOf(*prize));
    wait(5);
    tap("btn_ok");
    ASSERT_TRUE(waitUntil([] { return Game::inArea() && !MapPreloader::getInstance(); }, 30));
    wait(3);
}

TEST_F(MomentsOfLevels, LevelUp)
{
    constexpr const char* EXPERIENCE = "3";
    reachMap([](const Value& user) { user["items"].set(EXPERIENCE, 2000); });
    startLevel();
    disturb("level up");
    Game::getMainController()->testWin(false);
    ASSERT_TRUE(waitForWindow<GameWinWindow2>(60));
    for (int i = 0; i < 4; ++i) {
        wait(4);
        closeWindow();
    }
}

TEST_F(MomentsOfLevels, LostAfterMoreMoves)
{
    reachMap([](const Value& user) { user["items"].set("2", 100); });
    startLevel();
    level().getStats()->setMoves(1);
    disturb("bought moves");
    move();
    auto* outOfMoves = waitForWindow<GameTargetsFailWindow2>();
    ASSERT_TRUE(outOfMoves);
    wait(3);
    for (const ClipCommon* button : buttons())
        std::cout << describe(button) << std::endl;
    level().getStats()->setMoves(1);
    disturb("lost level");
    tap("btn_close");
    wait(2);
    if (dynamic_cast<GameTargetsFailWindow2*>(topWindow()))
        tap("btn_close");
    ASSERT_TRUE(waitForWindow<GameLoseWindow2>());
    wait(2);
    tap("btn_play");
    wait(5);
}

}
}

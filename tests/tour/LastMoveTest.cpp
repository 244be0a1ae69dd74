#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "global/Settings.h"
#include "global/mobile/Mobile.h"
#include "gui/MapPreloader.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"
#include "gui/windows/gameWindows/GameLoseWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "platform/display/Stage.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "tests/kit/Sight.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/maps/UserMaps.h"

namespace quenbrook {
namespace {

// What an impatient player does between the last move and the level's end.
class LastMove : public TourKit {
protected:
    static GameFieldController& level() { return *GameFieldController::getInstance(); }
    static std::map<int, int>& flying() { return level().getCanvas()->getCollectingCount(); }

    void play()
    {
        enter({"last-move", 1600, 740, "en"});
        wait(3);
        closeWindows();
        Game::getMainContainer()->startGame({.userMap = Ref(Game::getUser()->getMaps()->getById(1))});
        ASSERT_TRUE(waitUntil([] { return GameFieldController::getInstance() != nullptr; }, 40));
        wait(10);
        closeWindows();
        level().getStats()->setMoves(1);
        ASSERT_TRUE(playMove());
    }
    // Up to the moment at which the screen takes touches again while collected pieces still fly.
    void waitForTouches()
    {
        for (int turn = 0; turn < 900; ++turn) {
            wait(1 / 60.0);
            if (Game::getStage()->touchable() && level().getStats()->getMovesLeft() == 0)
                break;
        }
        ASSERT_FALSE(level().isFinished());
        ASSERT_FALSE(flying().empty());
    }

    static std::string question() { return Settings::getNoInternetBtnText(); }
    static bool canAnswer()
    {
        const DisplayObject* answer = findText(*Game::getStage(), question());
        return answer && reaches(Game::getStage()->hitTest(Fingers::middleOf(*answer)), *answer);
    }
    // Up to the question whether to try again.
    void loseConnection()
    {
        http = nullptr;
        Queries::online();
        ASSERT_TRUE(waitUntil(&canAnswer, 20));
    }
    // For longer than the game stays open.
    void beAway()
    {
        runtime->nativeStage().deactivate();
        wait(*Settings::IDLE_TIME + 10);
    }
};

TEST_F(LastMove, WinsWhateverIsTouchedBeforeItsPiecesHaveLanded)
{
    play();
    waitForTouches();
    // They were all that was missing.
    level().getLevel()->getTargets().getNeedObjects() = {make<ObjectCount>(flying().begin()->first, 1)};
    Item& hammer = *Game::getStaticData()->getItems()->getBoostOneObjectRemove();
    touch(Fingers::middleOf(*level().getContainer()->getBoostsPanel()->getBoostIcon(hammer)));
    EXPECT_FALSE(level().getCurrentBoost());
    wait(20);
    EXPECT_TRUE(level().getStats()->isTargetsComplete());
    EXPECT_TRUE(level().isFinished()) << "won, and nothing happens";
}

// The connection is lost while the board still moves, and the level ends below the curtain that asks.
TEST_F(LastMove, IsReportedOnceTheConnectionIsBack)
{
    play();
    loseConnection();
    level().getStats()->setMoves(1);
    level().testWin(true);
    ASSERT_TRUE(waitUntil([] { return level().getPhase() == LevelPhase::BLAST; }, 20));
    wait(1);
    picture("question");
    EXPECT_TRUE(canAnswer()) << "while the blast can be skipped";
    ASSERT_TRUE(waitUntil([] { return level().getPhase() == LevelPhase::OVER; }, 40));
    // Who waits for a better connection puts the phone away.
    beAway();
    ASSERT_FALSE(runtime->loop().hasEnded());
    runtime->nativeStage().activate();
    EXPECT_TRUE(canAnswer()) << "after the end";
    startServer();
    tap(question());
    EXPECT_TRUE(waitUntil([this] { return countOf("mapend") == 1; }, 40));

    ASSERT_TRUE(waitForWindow<GameWinWindow2>());
    loseConnection();
    runtime->nativeStage().pressKey(KeyCode::BACK);
    wait(1);
    EXPECT_TRUE(waitForWindow<GameWinWindow2>(1)) << "closed where nobody saw it";
}

// The phone is put away while the last blasts go off.
TEST_F(LastMove, IsReportedWhenThePlayerComesBackAfterDinner)
{
    play();
    level().getStats()->setMoves(5);
    level().testWin(true);
    ASSERT_TRUE(waitUntil([] { return level().getPhase() == LevelPhase::BLAST; }, 20));
    beAway();
    ASSERT_FALSE(runtime->loop().hasEnded());
    runtime->nativeStage().activate();
    EXPECT_TRUE(waitUntil([this] { return countOf("mapend") == 1; }, 40));
    wait(5);
    beAway();
    EXPECT_TRUE(runtime->loop().hasEnded()) << "nothing is left to lose";
}

TEST_F(LastMove, TakesTheQuestionToLeaveWithIt)
{
    play();
    wait(0.5);
    Mobile::getUtils()->clickBackButton();
    waitForTouches();
    Mobile::getUtils()->clickBackButton();
    ASSERT_TRUE(waitForWindow<GameTargetsFailWindow2>());
    wait(4);
    picture("offers");
    tap("btn_close");
    ASSERT_TRUE(waitForWindow<GameLoseWindow2>());
    wait(4);
    tap("btn_close");
    ASSERT_TRUE(waitUntil(
        [] { return Game::getMainContainer()->getAreaContainer() && !MapPreloader::getInstance(); }, 40));
    wait(3);
    EXPECT_FALSE(topWindow()) << topWindow()->getClassName();
}

}
}

/*
 * Plays a level that is not won, from start to second try. The test buys a bomb, starts level 1
 * through its map clip, runs out of moves and pays gems to go on. It then loses for good and
 * starts again from the lose window. Gems, energy and moves are compared along the way, so each
 * step depends on the balance the one before it left.
 */
#include "game/GameStats.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameLoseWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Map.h"
#include "staticData/maps/Maps.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"

namespace quenbrook {
namespace {

// A level that is not won: what helps, what it costs, and the way back into it.
class Loss : public TourKit {
protected:
    void play()
    {
        auto* window = waitForWindow<GameEnterWindow2>();
        ASSERT_TRUE(window);
        wait(4);
        picture("before-" + std::to_string(++tries));
        tap(*window->getPlayButton());
        ASSERT_TRUE(waitUntil([] { return Game::getMainContainer()->getGameContainer(); }, 20));
        wait(8);
        tap("btn_ok");
        wait(2);
    }
    int tries = 0;
    static GameStats& stats() { return *GameFieldController::getInstance()->getStats(); }
};

TEST_F(Loss, CanBePutOffForGemsAndCostsItsEnergy)
{
    enter({"loss", 1600, 740, "en"});
    UserData& user = *Game::getUser();
    // Each level of the next hour begins with a bomb, which nobody has to own.
    Queries::itemBuyAndUse(*Game::getStaticData()->getItems()->getById(153)->getPriceForOne(), 1, 1, {});
    wait(1);
    // Eight gems must be left here, exactly what the button "For 8" takes later, so that the
    // balance ends at 0.
    EXPECT_EQ(user.getMoney2(), 8);
    tap(*Game::getMainContainer()->getAreaContainer()->getMapClip(
        *Game::getStaticData()->getMaps()->getById(1)));
    play();
    picture("bomb");
    EXPECT_EQ(user.getEnergy(), 25);

    // With one move left, a single playMove is enough to run out.
    stats().setMoves(1);
    ASSERT_TRUE(playMove());
    ASSERT_TRUE(waitForWindow<GameTargetsFailWindow2>());
    wait(3);
    picture("out-of-moves");
    tap("For 8");
    wait(4);
    picture("goes-on");
    EXPECT_EQ(user.getMoney2(), 0);
    EXPECT_EQ(stats().getMovesLeft(), 5);

    GameFieldController::getInstance()->testLose();
    ASSERT_TRUE(waitForWindow<GameTargetsFailWindow2>());
    wait(3);
    picture("dearer");
    tap("btn_close");
    ASSERT_TRUE(waitForWindow<GameLoseWindow2>());
    wait(3);
    picture("lost");
    tap("btn_play");
    play();
    // The second try costs 5 energy, 25 before and 20 after. Going on for gems in between cost
    // none.
    EXPECT_EQ(user.getEnergy(), 20);
}

}
}

/*
 * Starts a fresh level for each pair of an action and a moment, begins the action, lets that much
 * time pass and disposes of the level in the middle of it. The steps then go on for three more
 * seconds, so that animations and delayed calls still under way get their chance to run without
 * the level. A trace names the action and the time of a failure.
 */
#include "game/canvas/CellMouseController.h"
#include "game/gameObjects/GameObjectColorBomb9.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "tests/board/BoardTest.h"

namespace quenbrook {
namespace {

// A level is left at any moment: what was still to come must not reach for it.
class LeavingTest : public BoardTest {
protected:
    LeavingTest() { startPlayer(); }

    void leaveAt(double seconds)
    {
        playFast(seconds);
        level->dispose();
        // The fixture drops its own reference as well, before the clock goes on.
        level = nullptr;
        playFast(3);
    }
    void playFast(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += STEP)
            step(STEP);
    }
    void fireBoost(Item* boost)
    {
        CellMouseController& touches = board().getMouseController();
        // The boost has to be picked first, since the call that applies it names no item.
        touches.onBoostStartUse(*boost);
        touches.onBoostApplyUse();
    }

    static constexpr double STEP = 0.05;
};

TEST_F(LeavingTest, HarmsNothing)
{
    const Items& items = *Game::getStaticData()->getItems();
    struct Case {
        const char* name;
        std::function<void()> begin;
        double from, to;
        // With this period a range from 0.1 to 3 gives ten levels, left after 0.1, 0.4 and so on
        // up to 2.8.
        double period = 0.3;
    };
    const Case cases[] = {
        {"a move, and pieces that fly to the targets",
         [&] {
             const std::optional<CombinationCandidate> move = matrix().findCandidate();
             swap(*move->getObject1(), *move->getObject2());
         },
         0.1, 3},
        {"a hint",
         [&] {
             const GameObject& first = *matrix().findCandidate()->getLine().front();
             // Steps until the piece leaves its resting bounds, so the times of this case count
             // from the first movement of the hint, not from the wait before it.
             const Rectangle still = first.getBounds(&first);
             while (first.getBounds(&first) == still)
                 step(STEP);
         },
         0, 0.2, STEP},
        {"a shuffle", [&] { fireBoost(items.getBoostShuffle()); }, 0.1, 3},
        {"a row", [&] { fireBoost(items.getBoostRow()); }, 0.1, 2},
        {"all specials",
         [&] {
             put(0, 0, make<GameObjectColorBomb9>(2));
             put(8, 6, make<GameObjectRainbowBomb>());
             fireBoost(items.getBoostDestroyAllBombs());
         },
         0.1, 3},
        {"a special for the start", [&] { board().generateBomb9Object(1); }, 0.1, 1},
        {"extra moves", [&] { board().applyStartBoostMoves(*items.getBoostFiveMoves(), {}); }, 0.1, 0.5},
        {"the bonus blast",
         [&] {
             level->getStats()->setMoves(3);
             level->testWin(true);
         },
         0.1, 5},
    };
    for (const Case& each : cases)
        for (double time = each.from; time < each.to; time += each.period) {
            SCOPED_TRACE(std::string(each.name) + " after " + std::to_string(time));
            startLevel(10104);
            each.begin();
            leaveAt(time);
        }
}

}
}

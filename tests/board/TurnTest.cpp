#include "core/Game.h"
#include "game/BoostTarget.h"
#include "game/canvas/CellSpriteContainer.h"
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "tests/board/BoardTest.h"
#include "tests/kit/Fingers.h"

namespace quenbrook {
namespace {

class TurnTest : public BoardTest {
protected:
    Point middleOf(int x, int y)
    {
        return board().getCellSprite().localToGlobal({x * 128.0 + 64, y * 128.0 + 64});
    }
    // From the middle of a piece, in pixels of the board. Whether a move began.
    bool drag(int x, int y, Point way)
    {
        fingers.press(middleOf(x, y));
        step();
        fingers.moveTo(middleOf(x, y) + way);
        step();
        fingers.release();
        step();
        return !level->isWaiting();
    }
    void tap(int x, int y) { drag(x, y, {}); }

    Fingers fingers;
};

TEST_F(TurnTest, ADragOfAQuarterOfACellSwaps)
{
    startBoard({{1, 2, 1, 1}});
    EXPECT_FALSE(drag(0, 0, {31, 0}));
    tap(0, 0);
    EXPECT_TRUE(drag(1, 0, {-32, 0}));
    rest();
    // (10 * 1 + 0) * 3 for the main piece, 10 for both others, and 100 for each stone beside them.
    EXPECT_EQ(level->getStats()->getScore(), 30 + 2 * 10 + 4 * 100);
    EXPECT_EQ(level->getStats()->getMovePast(), 1);
}

TEST_F(TurnTest, AnIdlePlayerSeesAPossibleMove)
{
    startPlayer();
    startBoard({{1, 2, 1, 1}});
    const GameObject& hinted = *matrix().findCandidate()->getLine().at(0);
    const Rectangle still = hinted.getBounds(&hinted);
    auto movesWithin = [&](double seconds) {
        bool hasMoved = false;
        for (double passed = 0; passed < seconds; passed += 0.05) {
            step(0.05);
            hasMoved |= hinted.getBounds(&hinted) != still;
        }
        return hasMoved;
    };
    EXPECT_FALSE(movesWithin(0.5));
    EXPECT_TRUE(movesWithin(5));
}

TEST_F(TurnTest, ASwapWithoutAMatchGoesBackAndCostsNothing)
{
    startBoard({{1, 2, 3}, {0, 0, 0}, {4, 4, 0, 4}, {0, 0, 5}});
    put(0, 1, make<GameObjectTimerBomb>(6, 3));
    Ref<GameObject> first(&at(0, 0));
    tap(0, 0);
    tap(1, 0);
    EXPECT_FALSE(level->isWaiting());
    rest();
    EXPECT_EQ(&at(0, 0), first.get());
    EXPECT_EQ(first->x(), 0);
    EXPECT_EQ(static_cast<GameObjectTimerBomb&>(at(0, 1)).getTime(), 3);
    EXPECT_EQ(level->getStats()->getMovePast(), 0);
}

TEST_F(TurnTest, TheWholeChipsThatCrackedOnesLeaveMatchAgain)
{
    startBoard({{1, 2, 1, 1}});
    for (int x : {0, 2, 3})
        static_cast<GameColorObject&>(at(x, 0)).setBroken(true);
    drag(0, 0, {64, 0});
    rest();
    EXPECT_TRUE(matrix().findCombinations().empty());
}

TEST_F(TurnTest, TheBoardOpensWhenNobodyHoldsIt)
{
    startBoard({{1, 2, 1, 1}});
    BoardHold cage = board().hold();
    board().lock();
    cage.release();
    EXPECT_TRUE(board().isLocked());
    board().unlock();
    EXPECT_FALSE(board().isLocked());
    {
        BoardHold shuffle = board().hold();
        board().unlock();
        EXPECT_TRUE(board().isLocked());
    }
    EXPECT_FALSE(board().isLocked());
}

TEST_F(TurnTest, AShuffleThatHelpsNothingIsNotCharged)
{
    startBoard({{1, 2, 3}});
    const std::vector<GameObject*> before = {&at(0, 0), &at(1, 0), &at(2, 0)};
    EXPECT_FALSE(board().boostUse(*Game::getStaticData()->getItems()->getBoostShuffle(), {}, {}));
    EXPECT_EQ((std::vector<GameObject*>{&at(0, 0), &at(1, 0), &at(2, 0)}), before);
    EXPECT_FALSE(board().isLocked());
}

TEST_F(TurnTest, LeavingInTheMiddleOfATurnHarmsNothing)
{
    startLevel(10104);
    std::optional<CombinationCandidate> move = matrix().findCandidate();
    swap(*move->getObject1(), *move->getObject2());
    play(0.5);
    level->dispose();
    play(5);
    EXPECT_EQ(board().getMatrix(), nullptr);
}

}
}

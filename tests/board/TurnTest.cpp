/*
 * Plays whole turns through touches, boosts and direct calls, with time moved on by hand. step
 * advances a single frame, play a number of seconds, and rest goes on until the board is quiet.
 * Many tests look at the board halfway through, because when it is locked, when a turn counts and
 * when the level ends depend on animations that are still running. The level's stats then tell
 * what the turn cost and how the level ended.
 */
#include "core/Game.h"
#include "game/BoostTarget.h"
#include "game/canvas/CellSpriteContainer.h"
#include "game/gameObjects/GameObjectCageGenerator.h"
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObject.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "tests/board/BoardTest.h"
#include "tests/kit/Fingers.h"

namespace quenbrook {
namespace {

class TurnTest : public BoardTest {
protected:
    // Cells are 128 wide and high, so the middle of (1, 0) is at 192, 64 before it is turned into
    // screen coordinates.
    Point middleOf(int x, int y)
    {
        return board().getCellSprite().localToGlobal({x * 128.0 + 64, y * 128.0 + 64});
    }
    // From the middle of a piece, in pixels of the board. Whether a move began.
    bool drag(int x, int y, Point way)
    {
        // A step after each touch event lets the board see the press, the movement and the release
        // in separate frames.
        fingers.press(middleOf(x, y));
        step();
        fingers.moveTo(middleOf(x, y) + way);
        step();
        fingers.release();
        step();
        return !level->isWaiting();
    }
    // A drag that goes nowhere.
    void tap(int x, int y) { drag(x, y, {}); }

    Fingers fingers;
};

TEST_F(TurnTest, ADragOfAQuarterOfACellSwaps)
{
    startBoard({{1, 2, 1, 1}});
    // A quarter of 128 is 32: 31 pixels aren't enough, and 32 are.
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
    // Measured in the piece's own space, so that only the hint itself changes it and not where the
    // piece stands.
    const Rectangle still = hinted.getBounds(&hinted);
    auto movesWithin = [&](double seconds) {
        bool hasMoved = false;
        for (double passed = 0; passed < seconds; passed += 0.05) {
            step(0.05);
            // Remembers any change along the way, since the piece may be back in its resting shape
            // at the end.
            hasMoved |= hinted.getBounds(&hinted) != still;
        }
        return hasMoved;
    };
    EXPECT_FALSE(movesWithin(0.5));
    EXPECT_TRUE(movesWithin(5));
}

// Two taps on neighbors swap them just as a drag does. The swap of 1 and 2 makes no match, so the
// pieces return, no move is counted and the timer bomb stays at 3.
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
    // The piece must be back on the screen too, not only in its cell.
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
    // The first match of cracked chips leaves three whole ones in a row. These must go off in the
    // same turn, or a finished match would stay on the board.
    EXPECT_TRUE(matrix().findCombinations().empty());
}

// A hold and the plain lock are kept apart: the board opens only when both are gone.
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
        // There is no lock left to undo here, and the call must not take away the hold. That ends
        // with the block.
        board().unlock();
        EXPECT_TRUE(board().isLocked());
    }
    EXPECT_FALSE(board().isLocked());
}

TEST_F(TurnTest, AShuffleThatHelpsNothingIsNotCharged)
{
    startBoard({{1, 2, 3}});
    const std::vector<GameObject*> before = {&at(0, 0), &at(1, 0), &at(2, 0)};
    // Three different chips give no possible move in whatever order they stand, so the boost is
    // refused and the pieces stay where they were.
    EXPECT_FALSE(board().boostUse(*Game::getStaticData()->getItems()->getBoostShuffle(), {}, {}));
    EXPECT_EQ((std::vector<GameObject*>{&at(0, 0), &at(1, 0), &at(2, 0)}), before);
    EXPECT_FALSE(board().isLocked());
}

TEST_F(TurnTest, AForcedShuffleKeepsTheBoardUntilItsOwnTurnHasEnded)
{
    // No swap makes three of a kind here, but the three chips of color 1 are enough for one in
    // another order, such as 1, 2, 1, 1, 2.
    startBoard({{1, 2, 1, 2, 1}});
    auto bomb = make<GameObjectTimerBomb>(6, 9);
    put(4, 4, bomb);
    // A bomb doesn't count the turn in which it came. That turn is spent here, so from now on each
    // turn that counts takes one off the 9.
    bomb->onTurnFinish();
    ASSERT_FALSE(matrix().findCandidate());
    board().moveAndAddNewObjects();
    ASSERT_TRUE(matrix().findCandidate());
    // The turn has ended, but the pieces are still on their way.
    const GameObject& chip = *matrix().findCandidate()->getObject1();
    EXPECT_TRUE(board().isLocked());
    // The limit of 20 seconds makes a board that stays locked fail the test instead of running
    // forever.
    for (double passed = 0; board().isLocked() && passed < 20; passed += 0.05)
        step(0.05);
    EXPECT_FALSE(board().isLocked());
    EXPECT_EQ((Point{chip.x(), chip.y()}), chip.getPosition()->getXY());
    // The turn of the shuffle has counted, the one before it hasn't.
    EXPECT_EQ(bomb->getTime(), 8);

    // In the last move, too: a target or a bomb may still decide how the level ends.
    startBoard({{1, 2, 1, 2, 1}});
    level->beginTurn();
    // No moves are left when the shuffle starts. The level may only be lost once the shuffle's own
    // turn is over, so after one second it still has to be open.
    level->getStats()->setMoves(0);
    board().moveAndAddNewObjects();
    play(1);
    EXPECT_FALSE(level->isEnded());
    rest();
    EXPECT_EQ(level->getStats()->getResult(), GameStats::RESULT_LOSE_MOVES);
}

TEST_F(TurnTest, ALevelEndsWithTheLastTargetOrTheLastPossibleMove)
{
    startBoard({{1, 2, 3}});
    board().moveAndAddNewObjects();
    // Three different chips can't be shuffled into a possible move, so the level ends at once.
    EXPECT_EQ(level->getStats()->getResult(), GameStats::RESULT_NO_GEMS_TO_MOVE);

    startBoard({{1, 2, 3}});
    // Collecting the stone 50 times completes the target. The board is just as stuck as before,
    // but the win goes first.
    for (int i = 0; i < 50; ++i)
        level->getStats()->onCollect(at(0, 1));
    board().moveAndAddNewObjects();
    rest();
    EXPECT_EQ(level->getStats()->getResult(), GameStats::RESULT_WIN);
}

TEST_F(TurnTest, ACageKeepsTheBoardUntilItHasLanded)
{
    // The cage will hold the chip that row 0 needs for its match. Row 2 has a move of its own, so
    // no shuffle keeps the board locked as well.
    startBoard({{1, 2, 1, 1}, {}, {4, 5, 4, 4}});
    put(0, 1, make<GameObjectCageGenerator>());
    // The generator needs two finished turns before it throws a cage, which lands on the chip
    // above it.
    for (int turn = 0; turn < 2; ++turn)
        board().onTurnFinish();
    board().moveAndAddNewObjects();
    const GameTopObject* cage = matrix().getCell(0, 0)->getTopObject();
    ASSERT_TRUE(cage);
    EXPECT_TRUE(board().isLocked());
    // Somebody else's turn at the board changes nothing.
    board().lock();
    board().unlock();
    // The cage is still on its way after 0.7 seconds and has landed after 1, at its full size.
    play(0.7);
    EXPECT_TRUE(board().isLocked());
    play(0.3);
    EXPECT_FALSE(board().isLocked());
    EXPECT_EQ(cage->scaleX(), 1);
}

TEST_F(TurnTest, TimerBombsCountTurns)
{
    const Items& items = *Game::getStaticData()->getItems();
    Item& moreMoves = *items.getBoostExtraBombMoves();
    startBoard({{1, 2, 1, 1}});
    // Without a timer bomb on the board the boost has nothing to add to, so it is refused.
    EXPECT_FALSE(board().boostUse(moreMoves, {}, {}));
    board().onTurnFinish();

    auto first = make<GameObjectTimerBomb>(5, 1);
    auto second = make<GameObjectTimerBomb>(6, 3);
    put(0, 2, first);
    put(2, 2, second);
    auto times = [&] { return std::pair(first->getTime(), second->getTime()); };
    board().onTurnFinish();
    EXPECT_EQ(times(), std::pair(1, 3)) << "they have just come";
    board().onTurnFinish(true);
    EXPECT_EQ(times(), std::pair(1, 3)) << "a refused move";
    EXPECT_TRUE(board().boostUse(moreMoves, {}, {}));
    // Each bomb gets 5 more turns: 1 becomes 6 and 3 becomes 8.
    EXPECT_EQ(times(), std::pair(6, 8));
    for (int turn = 0; turn < 6; ++turn) {
        // Checked before each turn, so the level has to go on as long as the first bomb has 1
        // left, and ends when it reaches 0.
        EXPECT_FALSE(level->isEnded());
        board().onTurnFinish();
    }
    EXPECT_EQ(times(), std::pair(0, 2));
    EXPECT_TRUE(level->isEnded());
    EXPECT_EQ(level->getStats()->getResult(), GameStats::RESULT_LOSE_BOMBS);

    Item& rescue = *items.getAddTimesForMoney(1);
    board().onTimerBoombsBoostUse(rescue);
    // The bought turns are added to what each bomb has left, 0 and 2, and don't replace it.
    EXPECT_EQ(times(), std::pair(rescue.getValue(), 2 + rescue.getValue()));
}

TEST_F(TurnTest, LeavingInTheMiddleOfATurnHarmsNothing)
{
    startLevel(10104);
    std::optional<CombinationCandidate> move = matrix().findCandidate();
    swap(*move->getObject1(), *move->getObject2());
    play(0.5);
    level->dispose();
    // Gives everything that the swap had started five more seconds to run after the level is gone.
    // None of it may reach for the board's matrix, which is null by then.
    play(5);
    EXPECT_EQ(board().getMatrix(), nullptr);
}

}
}

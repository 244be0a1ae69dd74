/*
 * Runs the steps behind swaps and shuffles straight on the board and reads the outcome from the
 * cells, the pieces' positions and the record of moves that a step keeps. One test makes a real
 * move instead and lets it come to rest, because its score arises only when the matches are
 * destroyed.
 */
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/logic/LogicOperationBoostSwap.h"
#include "game/logic/LogicOperationSwap.h"
#include "game/logic/LogicRandomShake.h"
#include "tests/board/BoardTest.h"

namespace quenbrook {
namespace {

using Result = LogicOperationResult;

// What swaps and shuffles do to the board, without their animations.
class MovesTest : public BoardTest {
protected:
    Result trySwap(int x1, int y1, int x2, int y2)
    {
        const GameObjects pair = {Ref(&at(x1, y1)), Ref(&at(x2, y2))};
        const Result result = board().run(*make<LogicOperationSwap>(board(), pair));
        // The cells must hold other pieces exactly when the step reports success. The loop below
        // then checks that whatever lies in each cell also stands there, even after a refused
        // swap.
        EXPECT_EQ(&at(x1, y1) != pair[0], result == Result::SUCCESS);
        for (auto [x, y] : {std::pair(x1, y1), {x2, y2}})
            EXPECT_EQ(*at(x, y).getPosition(), Position::ofGamePosition(x, y));
        return result;
    }
    std::vector<GameObject*> row(int y)
    {
        std::vector<GameObject*> pieces;
        for (int x = 0; x < matrix().getWidth(); ++x)
            pieces.push_back(&at(x, y));
        return pieces;
    }
};

TEST_F(MovesTest, OnlyNeighboursThatMatchChangePlaces)
{
    // NONE is for pairs that can't be tried: the same cell twice, a diagonal, two cells apart, or
    // a wall between. FAIL is for neighbours without a match, such as 5 and 4. Without the wall
    // the first two pieces would make three 3s. The last swap lifts a 3 into the second row beside
    // two others.
    startBoard({{3, 5, 3, 3}, {0, 4, 3, 3}, {0, 3}});
    EXPECT_EQ(trySwap(0, 0, 0, 0), Result::NONE);
    EXPECT_EQ(trySwap(0, 0, 1, 1), Result::NONE);
    EXPECT_EQ(trySwap(0, 0, 2, 0), Result::NONE);
    EXPECT_EQ(trySwap(1, 0, 1, 1), Result::FAIL);
    buildWall(0, 0);
    EXPECT_EQ(trySwap(0, 0, 1, 0), Result::NONE);
    EXPECT_EQ(trySwap(1, 0, 0, 0), Result::NONE);
    EXPECT_EQ(trySwap(1, 2, 1, 1), Result::SUCCESS);
}

TEST_F(MovesTest, EachCombinationOfAMoveScoresMore)
{
    // The swap completes 1 1 1 and 2 2 2 at once: 50 and 80 points, and 500 for the two stones to
    // the right and three below, 630 in all.
    startBoard({{1, 2, 1}, {2, 1, 2}});
    const int before = level->getStats()->getScore();
    swap(at(1, 0), at(1, 1));
    rest();
    // The main piece of each match, the two others, and the stones around both.
    EXPECT_EQ(level->getStats()->getScore() - before, (30 + 2 * 10) + (60 + 2 * 10) + 5 * 100);
}

TEST_F(MovesTest, TheSwapperTakesAnyTwoPieces)
{
    startBoard({{1, 2}});
    const Ref<GameObject> first(&at(1, 0)), second(&at(8, 8));
    EXPECT_EQ(board().run(*make<LogicOperationBoostSwap>(board(), GameObjects{first})), Result::FAIL);
    Ref<LogicOperationBoostSwap> step = make<LogicOperationBoostSwap>(board(), GameObjects{first, second});
    EXPECT_EQ(board().run(*step), Result::SUCCESS);
    EXPECT_EQ(&at(8, 8), first.get());
    EXPECT_EQ(&at(1, 0), second.get());
    EXPECT_EQ(*first->getPosition(), Position::ofGamePosition(8, 8));
    EXPECT_EQ(step->getMovedInfo().getMovedTo(*first), matrix().getCell(8, 8));
    // The path is counted in steps along the axes: 7 across and 8 down.
    EXPECT_EQ(step->getMovedInfo().getMovedPathLength(*second), 7 + 8);
}

TEST_F(MovesTest, AShuffleKeepsWhatIsHeldAndLeavesAMove)
{
    startBoard({{1, 2, 3, 4, 5, 6, 1, 2, 3}, {1, 2, 3, 4, 5, 6, 1, 2, 3}, {2, 1, 4, 3, 6, 5, 2, 1, 4}});
    matrix().getCell(4, 1)->setTopObject(make<GameTopObjectCage>());
    ASSERT_TRUE(matrix().findCandidate());
    const std::vector<GameObject*> before = row(0);
    const GameObject* caged = &at(4, 1);
    Ref<LogicRandomShake> step = make<LogicRandomShake>(board(), false);
    board().run(*step);
    // Without the flag a board that has a move keeps its order, yet the step still lists every
    // piece it could move: 27 in the three rows less the caged one.
    EXPECT_EQ(row(0), before);
    EXPECT_EQ(step->getMovedInfo().getAll().size(), 3u * 9 - 1);

    board().run(*(step = make<LogicRandomShake>(board(), true)));
    EXPECT_NE(row(0), before);
    EXPECT_EQ(&at(4, 1), caged);
    // The cell on record has to be the one where the piece really stands.
    EXPECT_EQ(step->getMovedInfo().getMovedTo(*before[0]),
              matrix().getCellOnPosition(before[0]->getPosition()));
    EXPECT_TRUE(matrix().findCandidate());
    EXPECT_TRUE(matrix().findCombinations().empty());

    // Two pairs, of which most orders make a match or leave no move.
    startBoard({{3, 3, 3, 5, 5, 5}});
    board().run(*make<LogicRandomShake>(board(), false));
    EXPECT_TRUE(matrix().findCandidate());
    EXPECT_TRUE(matrix().findCombinations().empty());
}

}
}

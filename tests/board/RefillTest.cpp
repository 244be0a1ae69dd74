/*
 * Empties chosen cells, runs the refill step by itself and looks at what lies there afterwards.
 * Nothing falls in between, so a piece stays in the cell that the step gave it. The same step
 * object is kept through a test, because it remembers the rest of the queue and the turns it has
 * counted.
 */
#include "game/gameObjects/GameObjectType.h"
#include "game/logic/LogicOperationAddNewObjects.h"
#include "tests/board/BoardTest.h"

namespace quenbrook {
namespace {

using Type = GameObjectType;

// What comes in, without the falls and turns around it.
class RefillTest : public BoardTest {
protected:
    void clear(int x, int y) { matrix().getCell(x, y)->setObject(nullptr); }
    // The turns until a drop-down piece comes in at the top left, 9 for never.
    int turnsUntilDropDown(LogicOperationAddNewObjects& refill)
    {
        // The turn ends only after a miss. A result of 3 thus means three refusals, three ended
        // turns and a piece on the fourth run, and the next count starts from there.
        for (int turn = 0; turn < 9; ++turn) {
            clear(0, 0);
            board().run(refill);
            if (at(0, 0).getType() == Type::DROP_DOWN)
                return turn;
            refill.onTurnFinish();
        }
        return 9;
    }
};

TEST_F(RefillTest, TheQueueComesInFromTheLastSourceUp)
{
    startText("queue stone lock puzzle stone\ns = any + spawner\nh = empty + spawner\n\n"
              "board\n. h s .\n. . . .\n. 5 6 .\n. 5 6 .\n");
    // Column 2 is filled first, from its lower cell up, and then the cell under the hole. The
    // fourth entry of the queue is left for later.
    for (auto [x, y] : {std::pair(1, 1), {2, 0}, {2, 1}})
        clear(x, y);
    Ref<LogicOperationAddNewObjects> refill = make<LogicOperationAddNewObjects>(board());
    EXPECT_EQ(board().run(*refill), LogicOperationResult::SUCCESS);
    EXPECT_EQ(at(2, 1).getType(), Type::STONE);
    EXPECT_EQ(at(2, 0).getType(), Type::LOCK);
    EXPECT_EQ(at(1, 1).getType(), Type::PUZZLE);
    // A hole passes on what it makes.
    EXPECT_EQ(refill->getAdded().getAdded(at(1, 1))->getFromCell(), matrix().getCell(1, 1));
    // Here the spawner is an ordinary cell, so the piece comes from the spawner itself and not
    // from its own cell.
    EXPECT_EQ(refill->getAdded().getAdded(at(2, 1))->getFromCell(), matrix().getCell(2, 0));

    clear(2, 0);
    board().run(*refill);
    EXPECT_EQ(at(2, 0).getType(), Type::STONE);
    clear(2, 0);
    board().run(*refill);
    // The queue is used up, so common pieces follow.
    EXPECT_TRUE(Type::isCommon(at(2, 0).getType()));
}

TEST_F(RefillTest, DropDownPiecesComeInWhenTheirTimeHasCome)
{
    struct Case {
        std::string settings;
        // With none on the board, and with one.
        int turnsFirst, turnsNext;
    };
    // If the targets ask for one piece or for none of this kind, no further one may come, hence
    // the 9s.
    const Case cases[] = {
        {"drop_downs 3 1 0\ntargets drop_down:5", 3, 3}, {"drop_downs 3 1 0\ntargets drop_down:1", 3, 9},
        {"drop_downs 3 1 0\ntargets stone:5", 9, 9},     {"drop_downs 0 2 2\ntargets drop_down:5", 1, 1},
        {"drop_downs 0 1 2\ntargets drop_down:5", 1, 9}, {"drop_downs 3 1 2\ntargets drop_down:5", 1, 9},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.settings);
        startText(each.settings + "\nd = drop_down + spawner\n\nboard\nd . . .\n. . . .\n. . . .\n. . . .\n");
        clear(0, 0);
        Ref<LogicOperationAddNewObjects> refill = make<LogicOperationAddNewObjects>(board());
        // Turns count from the player's first try on.
        EXPECT_EQ(turnsUntilDropDown(*refill), 9);
        // These two aren't neighbours, but the try alone starts the count.
        swap(at(1, 0), at(3, 3));
        EXPECT_EQ(turnsUntilDropDown(*refill), each.turnsFirst);
        // What came in is kept at 1, 3, since the next count begins by emptying the top left cell.
        matrix().getCell(1, 3)->setObject(Ref(&at(0, 0)));
        EXPECT_EQ(turnsUntilDropDown(*refill), each.turnsNext);
    }
}

}
}

/*
 * Runs the commands that testers have inside a level and checks what they do to it. One test calls
 * Cheats::runInLevel by name with a value and reads the level's stats and board; the other presses
 * a piece with a key held, going through the touch handling.
 */
#include "game/canvas/CellSpriteContainer.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombX.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "global/Cheats.h"
#include "platform/display/Display.h"
#include "platform/display/TouchProcessor.h"
#include "tests/board/BoardTest.h"
#include "tests/kit/Fingers.h"

namespace quenbrook {
namespace {

// The level is started in the constructor, so a test has a running board from its first line.
class TesterCommands : public BoardTest {
protected:
    TesterCommands() { startLevel(levels().begin()->first); }

    // Column by column, with null for an empty place, so two lists can be compared place by place.
    std::vector<GameObject*> pieces()
    {
        std::vector<GameObject*> all;
        for (int x = 0; x < matrix().getWidth(); ++x)
            for (int y = 0; y < matrix().getHeight(); ++y)
                all.push_back(matrix().getObject(x, y));
        return all;
    }
};

TEST_F(TesterCommands, ChangeTheRunningLevel)
{
    Cheats::runInLevel(*level, "moves", 5);
    EXPECT_EQ(level->getStats()->getMovesLeft(), 5);
    Cheats::runInLevel(*level, "combo", 7);
    EXPECT_EQ(board().destroyedComboCount(), 7);

    std::vector<GameObject*> before = pieces();
    Cheats::runInLevel(*level, "shake", 0);
    rest();
    // The same pointers in another order are enough to differ, so this notices pieces that only
    // changed places.
    EXPECT_NE(pieces(), before);
    EXPECT_TRUE(level->isWaiting());

    // No screen shows this level, so there is no panel to act on.
    Cheats::runInLevel(*level, "showboost", 0);
    Cheats::runInLevel(*level, "idle", 0);
}

TEST_F(TesterCommands, TurnAPieceIntoSpecials)
{
    // The user has to be marked as a tester before the presses.
    Game::initUser(Value::record({{"user", Value::record()}, {"tester", 1}}));
    startBoard({{1, 2, 1, 1}});
    put(0, 0, make<GameObjectRainbowBomb>());
    Fingers fingers;
    auto pressWithShift = [&] {
        // The keys are set again for each press, and a step follows both the press and the release
        // so that the board handles them one after the other. The piece is looked up afterwards,
        // as each press puts a new one in its place.
        Display::current().touches().setKeys(true, false);
        fingers.press(board().getCellSprite().localToGlobal({64, 64}));
        step();
        fingers.release();
        step();
        return &at(0, 0);
    };
    // No colour was seen yet.
    const GameObject* column = pressWithShift();
    ASSERT_TRUE(dynamic_cast<const GameObjectColorBombCol*>(column));
    // The rainbow bomb has no color to pass on, so the first special gets color 1. The next
    // presses go from the column bomb to the row bomb and then to the X.
    EXPECT_EQ(static_cast<const GameColorObject*>(column)->getColor(), 1);
    EXPECT_TRUE(dynamic_cast<const GameObjectColorBombRow*>(pressWithShift()));
    EXPECT_TRUE(dynamic_cast<const GameObjectColorBombX*>(pressWithShift()));
}

}
}

#include "game/gameObjects/GameObject.h"
#include "global/Cheats.h"
#include "tests/board/BoardTest.h"

namespace quenbrook {
namespace {

class TesterCommands : public BoardTest {
protected:
    TesterCommands() { startLevel(levels().begin()->first); }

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
    EXPECT_NE(pieces(), before);
    EXPECT_TRUE(level->isWaiting());

    // No screen shows this level, so there is no panel to act on.
    Cheats::runInLevel(*level, "showboost", 0);
    Cheats::runInLevel(*level, "idle", 0);
}

}
}

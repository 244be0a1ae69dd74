/*
 * Checks how boosts are aimed, fired and cancelled by touches. With the default build a click only
 * aims and onBoostApplyUse() fires, while the web build fires on the click itself. The boards keep
 * a spare possible move, and the pieces to look at later are held in a Ref, since the board lets
 * go of them when they are destroyed or moved.
 */
#include "core/Game.h"
#include "core/buildSettings/BuildSettings.h"
#include "core/buildSettings/BuildType.h"
#include "game/canvas/CellMouseController.h"
#include "game/canvas/CellSpriteContainer.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "tests/board/BoardTest.h"
#include "tests/kit/Fingers.h"

namespace quenbrook {
namespace {

// Without a possible move the level would be over.
constexpr std::initializer_list<int> MOVE = {1, 1, 2, 1};

class BoostTargetingTest : public BoardTest {
protected:
    Point middleOf(int x, int y)
    {
        // Half of a cell's 128 units leads to its middle: cell (1, 1) gives (192, 192) before the
        // board's scale is applied.
        return board().getCellSprite().localToGlobal({x * 128.0 + 64, y * 128.0 + 64});
    }
    void click(int x, int y)
    {
        fingers.press(middleOf(x, y));
        // The step between press and release lets the game see them one after the other.
        step();
        fingers.release();
        step();
    }
    CellMouseController& touches() { return board().getMouseController(); }
    const Items& items() { return *Game::getStaticData()->getItems(); }

    Fingers fingers;
};

TEST_F(BoostTargetingTest, OnPhonesAButtonFires)
{
    startBoard({{1, 2, 3}, {4, 5, 6}, {}, MOVE});
    touches().onBoostStartUse(*items().getBoostOneObjectRemove());
    click(1, 1);
    EXPECT_EQ(level->boostsUsed, 0);
    Ref<GameObject> aimed(&at(1, 1));
    touches().onBoostApplyUse();
    EXPECT_EQ(level->boostsUsed, 1);
    EXPECT_EQ(touches().getCurrentBoost(), nullptr);
    rest();
    EXPECT_TRUE(aimed->isDisposed());

    touches().onBoostStartUse(*items().getBoostSwapper());
    click(0, 0);
    // Only one piece is aimed at, so nothing fires and the boost stays the current one until it is
    // cancelled.
    touches().onBoostApplyUse();
    EXPECT_EQ(touches().getCurrentBoost(), items().getBoostSwapper()) << "it wants two pieces";
    touches().onBoostCancelUse();
    EXPECT_EQ(level->boostsUsed, 1);
}

TEST_F(BoostTargetingTest, OnlyWhatIsAimedAtIsLarge)
{
    startBoard({{1, 2, 3}, {4, 5, 6}, {}, MOVE});
    touches().onBoostStartUse(*items().getBoostOneObjectRemove());
    click(0, 0);
    // Moves the aim on soon after the first click. However far the first piece has grown by then,
    // it must end at exactly 1.
    play(0.2);
    click(1, 1);
    play(1);
    EXPECT_EQ(at(0, 0).scale(), 1);
    EXPECT_GT(at(1, 1).scale(), 1);
    touches().onBoostCancelUse();
    play(1);
    EXPECT_EQ(at(1, 1).scale(), 1);
}

TEST_F(BoostTargetingTest, ALineBoostHitsTheLineThatWasAimedAt)
{
    startBoard({{1, 2, 1}, {}, {}, {5, 4, 5}, {}, {}, {}, MOVE});
    // Its own cell is in the row above.
    Ref<GameObject> plate = make<GameObjectPlateWithChoco>(5);
    put(0, 2, plate);
    // The plate now covers (0, 2) to (1, 3), with (0, 2) as its own cell. A click on (0, 3) must
    // therefore take row 3 and spare the stone at (2, 2).
    for (auto [x, y] : {std::pair(1, 2), {0, 3}, {1, 3}})
        matrix().getCell(x, y)->moveObject(plate);
    Ref<GameObject> above(&at(2, 2));
    Ref<GameObject> aimed(&at(2, 3));
    touches().onBoostStartUse(*items().getBoostRow());
    click(0, 3);
    touches().onBoostApplyUse();
    rest();
    EXPECT_TRUE(aimed->isDisposed());
    EXPECT_FALSE(above->isDisposed());
}

TEST_F(BoostTargetingTest, ABoostThatFindsNothingLeavesTheTurnAsItWas)
{
    startBoard({{1, 2, 1, 1}, {}, MOVE});
    Ref<GameObjectTimerBomb> bomb = make<GameObjectTimerBomb>(6, 3);
    put(8, 8, bomb);
    bomb->onTurnFinish();
    // The timer bomb is no target for this boost, so it ends at once without being used.
    touches().onBoostStartUse(*items().getBoostDestroyAllBombs());
    EXPECT_EQ(level->boostsUsed, 0);
    EXPECT_TRUE(level->isWaiting());
    swap(at(0, 0), at(1, 0));
    rest();
    // It began with 3 and lost one to the swap's turn. Had the idle boost cost it a turn too, it
    // would stand at 1.
    EXPECT_EQ(bomb->getTime(), 2);
}

TEST_F(BoostTargetingTest, NothingFallsBeforeAllSpecialsHaveGoneOff)
{
    startBoard({{}, {1, 2, 3}, {}, MOVE});
    // The lightning of the first takes longer than the line of the last.
    put(0, 0, make<GameObjectRainbowBomb>());
    put(8, 8, make<GameObjectColorBombRow>(4));
    Ref<GameObject> first(&at(0, 0));
    touches().onBoostStartUse(*items().getBoostDestroyAllBombs());
    // The first loop waits until the rainbow bomb has left its cell, the second until a new piece
    // has fallen in. By then the bomb must be disposed of, which shows that the fall waited for
    // its lightning.
    while (matrix().getObject(0, 0) == first.get())
        step();
    while (!matrix().getObject(0, 0))
        step();
    EXPECT_TRUE(first->isDisposed());
}

TEST_F(BoostTargetingTest, ElsewhereAClickFiresAndTheCursorCarriesAPiece)
{
    // The result isn't kept: making the settings is what turns the game into a web build.
    make<BuildSettings>(BuildType::WEB_LOCAL);
    startBoard({{1, 2, 3}, {4, 5, 6}, {}, MOVE});
    Ref<GameObject> first(&at(0, 0));
    Ref<GameObject> second(&at(2, 1));
    touches().onBoostStartUse(*items().getBoostSwapper());
    click(0, 0);
    // The cursor carries the piece, so it hangs outside the board's container until the boost is
    // cancelled or done.
    EXPECT_NE(first->parent(), &board().getObjectsContent());
    touches().onBoostCancelUse();
    play(1);
    EXPECT_EQ(first->parent(), &board().getObjectsContent());
    EXPECT_EQ((Point{first->x(), first->y()}), Point());

    touches().onBoostStartUse(*items().getBoostSwapper());
    click(0, 0);
    // The second click fires without onBoostApplyUse(). The model has swapped the pieces at once,
    // while their sprites are checked only after rest().
    click(2, 1);
    EXPECT_EQ(level->boostsUsed, 1);
    EXPECT_EQ(&at(0, 0), second.get());
    rest();
    EXPECT_EQ(first->parent(), &board().getObjectsContent());
    EXPECT_EQ((Point{first->x(), first->y()}), first->getPosition()->getXY());

    touches().onBoostStartUse(*items().getBoostOneObjectRemove());
    click(1, 0);
    EXPECT_EQ(level->boostsUsed, 2);
}

}
}

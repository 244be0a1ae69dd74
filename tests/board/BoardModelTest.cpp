/*
 * Asks the board's model what may move, be picked at random or match after pieces and their covers
 * were changed directly. No player's move is made. Two tests let time pass as well, because a new
 * colour and the push of a blast show as animations of the piece's clip.
 */
#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameObjectBox.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/gameObjects/GameTopObjectChain.h"
#include "game/gameObjects/GameTopObjectDisplayCase.h"
#include "tests/board/BoardTest.h"

namespace quenbrook {
namespace {

using Type = GameObjectType;

class BoardModelTest : public BoardTest {
protected:
    GameCell& cell(int x, int y) { return *matrix().getCell(x, y); }
};

TEST_F(BoardModelTest, WhatCoversAPieceHoldsItFast)
{
    struct Case {
        Ref<GameTopObject> cover;
        bool isMovable;
        bool isMovableForBelt;
    };
    startText("r = any + belt r\nl = any + belt l\n\nboard\nr l .\n. . .\n. . .\n");
    const GameBelt& belt = *matrix().getAllBelts()[0];
    put(0, 0, make<GameColorObject>(3));
    // Cage and chain hold a piece against both player and belt. The display case stops only the
    // player.
    for (const Case& each : {Case{nullptr, true, true}, Case{make<GameTopObjectCage>(), false, false},
                             Case{make<GameTopObjectChain>(), false, false},
                             Case{make<GameTopObjectDisplayCase>(), false, true}}) {
        SCOPED_TRACE(each.cover ? each.cover->getType() : 0);
        cell(0, 0).setTopObject(each.cover);
        const GameObject& chip = at(0, 0);
        EXPECT_EQ(chip.isMovable(&cell(0, 0)), each.isMovable);
        EXPECT_EQ(chip.isSelectable(cell(0, 0)), each.isMovable);
        EXPECT_EQ(chip.canBeShaked(cell(0, 0)), each.isMovable);
        EXPECT_EQ(belt.isActive(), each.isMovableForBelt);
    }
    cell(0, 0).setTopObject(nullptr);
    // A belt stands still as long as one of its cells holds something it can't carry. Emptying
    // that cell sets it going again.
    put(1, 0, make<GameObjectBox>(2));
    EXPECT_FALSE(belt.isActive());
    cell(1, 0).setObject(nullptr);
    EXPECT_TRUE(belt.isActive());
}

TEST_F(BoardModelTest, OnlyAFreeChipIsChangedByChance)
{
    startBoard({{1, 2, 3}, {51, 81}});
    cell(0, 0).setTopObject(make<GameTopObjectCage>());
    cell(2, 0).setTopObject(make<GameTopObjectChain>());
    // The pick is random, so it is repeated. Cage and chain rule out the outer chips and the
    // second row holds no plain ones, which leaves the chip at (1, 0) each time.
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(matrix().getRandomObjectToChange(), &at(1, 0));
    cell(1, 0).setObject(nullptr);
    EXPECT_FALSE(matrix().getRandomObjectToChange());
}

TEST_F(BoardModelTest, ANewColorChangesTheTypeOfChipsOnly)
{
    startBoard({{1, 51}});
    static_cast<GameColorObject&>(at(0, 0)).setColor(4);
    static_cast<GameColorObject&>(at(1, 0)).setColor(4);
    EXPECT_EQ(at(0, 0).getType(), Type::COLOR_PURPLE);
    EXPECT_EQ(at(1, 0).getType(), Type::BOMB_LINE);
    EXPECT_TRUE(at(0, 0).canMatchWith(at(1, 0)));
    EXPECT_EQ(at(0, 0).numChildren(), 2) << "the old art fades out under the new";
    play(0.4);
    EXPECT_EQ(at(0, 0).numChildren(), 1);
    EXPECT_EQ(at(0, 0).getContentClip()->alpha(), 1);
}

TEST_F(BoardModelTest, ABlastPushesWhatIsNear)
{
    startBoard({{1, 2, 3, 4}});
    const Position epicenter = Position::ofGamePosition(0, 0);
    auto shift = [this](int x) { return at(x, 0).getContentClip()->x(); };
    for (int x = 0; x < 4; ++x)
        at(x, 0).onBoom(epicenter);
    // The piece at the epicentre stays, the next two are pushed by about 54, and the one three
    // cells away isn't reached.
    play(0.35);
    EXPECT_EQ(shift(0), 0);
    EXPECT_NEAR(shift(1), 54, 2);
    EXPECT_NEAR(shift(2), 54, 2);
    EXPECT_EQ(shift(3), 0) << "too far";
    // Already on its way.
    at(1, 0).onBoom(epicenter);
    // A second blast doesn't start the push anew, so the clip is back at 0 after 0.65 seconds in
    // all.
    play(0.3);
    EXPECT_EQ(shift(1), 0);
}

}
}

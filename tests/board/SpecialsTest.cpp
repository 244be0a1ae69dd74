/*
 * Checks which special pieces a wave creates, and what pairs of them do to the board. The shapes
 * are laid with startBoard and set off by wave, while a pair is given directly to a
 * LogicOperationDestroy or swapped like a player's move. In the lists, small numbers are plain
 * chips and larger ones are special pieces. The tests look both at the cells and at the step's
 * records, since a new piece has to be in its place and also be reported as added.
 */
#include "game/gameObjects/GameObjectColorBomb9Mini.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombX.h"
#include "game/gameObjects/GameObjectColorBombXMini.h"
#include "game/gameObjects/GameObjectPotion.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "game/logic/LogicOperationDestroy.h"
#include "tests/board/BoardTest.h"

#include <algorithm>

namespace quenbrook {
namespace {

// What a wave puts on the board.
class SpecialsTest : public BoardTest {
protected:
    // Gives false for a null piece too, so an empty cell fails a check instead of crashing it.
    template <typename Kind>
    static bool isA(const GameObject* piece)
    {
        return dynamic_cast<const Kind*>(piece) != nullptr;
    }
    // For places where a row bomb and a column bomb are equally right.
    static bool isLine(const GameObject* piece)
    {
        return isA<GameObjectColorBombRow>(piece) || isA<GameObjectColorBombCol>(piece);
    }
};

// A run of four across leaves a column bomb and a run of four down leaves a row bomb. Five in a
// line leave a rainbow bomb in the middle, a corner leaves a Bomb9 and a tee or cross leaves an X,
// both where the two lines meet.
TEST_F(SpecialsTest, ShapesLeaveASpecialOfTheirColor)
{
    struct Case {
        std::initializer_list<std::initializer_list<int>> pieces;
        int x, y;
        bool (*isExpected)(const GameObject*);
    };
    const Case cases[] = {
        {{{3, 3, 3, 3}}, 0, 0, isA<GameObjectColorBombCol>},
        {{{3}, {3}, {3}, {3}}, 0, 0, isA<GameObjectColorBombRow>},
        {{{3, 3, 3, 3, 3}}, 2, 0, isA<GameObjectRainbowBomb>},
        {{{3, 3, 3}, {3}, {3}}, 0, 0, isA<GameObjectColorBomb9>},
        {{{3, 3, 3}, {0, 3}, {0, 3}}, 1, 0, isA<GameObjectColorBombX>},
        {{{0, 3}, {3, 3, 3}, {0, 3}}, 1, 1, isA<GameObjectColorBombX>},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(&each - cases);
        startBoard(each.pieces);
        Ref<LogicOperationDestroy> step = wave();
        const GameObject* special = cell(each.x, each.y).getObject();
        // Stops the test here when the piece is missing, because the next lines use it.
        ASSERT_TRUE(each.isExpected(special));
        EXPECT_TRUE(step->getAddedObjects().exists(*special));
        auto* colored = dynamic_cast<const GameColorObject*>(special);
        // The rainbow bomb isn't a colored object, so it passes without a color.
        EXPECT_TRUE(!colored || colored->getColor() == 3);
    }
    startBoard({{3, 3, 3}});
    wave();
    EXPECT_EQ(cell(0, 0).getObject(), nullptr);
    // What a cracked chip leaves has the place already.
    startBoard({{3, 3, 3, 3}});
    // The cracked chip stands where the column bomb would appear. It leaves a whole chip of color
    // 3 there, and that one stays.
    static_cast<GameColorObject&>(at(0, 0)).setBroken(true);
    wave();
    EXPECT_EQ(at(0, 0).getType(), 3);
}

// The partner decides which small bomb the chips of its color turn into. The partner itself and
// the chip at (3, 1) both change, while the chip of color 4 stays.
TEST_F(SpecialsTest, AColorBombTurnsAColorIntoSmallBombs)
{
    constexpr int RAINBOW = 1002;
    const std::pair<int, bool (*)(const GameObject*)> cases[] = {
        {13, isA<GameObjectColorBomb9Mini>}, {73, isA<GameObjectColorBombXMini>}, {53, isLine}, {63, isLine}};
    for (const auto& [partner, isExpected] : cases) {
        SCOPED_TRACE(partner);
        startBoard({{RAINBOW, partner}, {0, 0, 0, 3, 4}});
        const GameObjects pair = {Ref(&at(0, 0)), Ref(&at(1, 0))};
        Ref<LogicOperationDestroy> step = make<LogicOperationDestroy>(board(), pair);
        board().run(*step);
        EXPECT_EQ(cell(0, 0).getObject(), nullptr);
        for (auto [x, y] : {std::pair(1, 0), {3, 1}}) {
            EXPECT_TRUE(isExpected(&at(x, y)));
            EXPECT_EQ(static_cast<GameColorObject&>(at(x, y)).getColor(), 3);
            EXPECT_TRUE(step->getAddedObjects().exists(at(x, y)));
        }
        EXPECT_EQ(at(4, 1).getType(), 4);
        // With the stones beside the pair.
        EXPECT_EQ(step->getDestroyed().size(), 3u + 3);
    }
}

// The chip at (3, 1) has the color of the pair and also lies above a potion of that color. The
// potion gets it, so the cell ends up empty instead of holding a small bomb, and the chip is
// recorded once.
TEST_F(SpecialsTest, AColorBombTurnsNothingThatAPotionHasDrunk)
{
    startBoard({{1002, 13}, {0, 0, 0, 3}});
    put(3, 2, make<GameObjectPotion>(3));
    const Ref<GameObject> drunk(&at(3, 1));
    Ref<LogicOperationDestroy> step =
        make<LogicOperationDestroy>(board(), GameObjects{Ref(&at(0, 0)), Ref(&at(1, 0))});
    board().run(*step);
    EXPECT_EQ(cell(3, 1).getObject(), nullptr);
    EXPECT_EQ(std::ranges::count(step->getDestroyed(), drunk.get(), &ObjectDestroyInfo::getGameObject), 1);
}

TEST_F(SpecialsTest, AFullPotionTakesItsColor)
{
    startBoard({{0, 3}, {0, 0, 0, 3, 4}});
    Ref<GameObjectPotion> potion = make<GameObjectPotion>(3);
    // Starts the potion full, so the wave sets it off without any match on the board. It takes all
    // chips of color 3, even the one at (3, 1) that doesn't touch it.
    potion->setState(potion->getMaxState());
    put(1, 1, potion);
    wave();
    for (auto [x, y] : {std::pair(1, 0), {1, 1}, {3, 1}})
        EXPECT_EQ(cell(x, y).getObject(), nullptr);
    EXPECT_EQ(at(4, 1).getType(), 4);
}

TEST_F(SpecialsTest, BothOfAPairGoWithTheBlast)
{
    startBoard({{}, {}, {}, {}, {0, 0, 0, 0, 55, 16}});
    // The Refs keep both pieces alive after they leave the board, so that their parents can still
    // be asked for.
    const Ref<GameObject> line(&at(4, 4)), diamond(&at(5, 4));
    swap(*line, *diamond);
    // 14 steps of 0.05 are 0.7 seconds; by then neither piece may still hang in the display tree.
    for (int i = 0; i < 14; ++i)
        step(0.05);
    EXPECT_EQ(line->parent(), nullptr);
    EXPECT_EQ(diamond->parent(), nullptr);
}

}
}

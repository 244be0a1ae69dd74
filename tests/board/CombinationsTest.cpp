#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "tests/board/BoardTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace quenbrook {
namespace {

class CombinationsTest : public BoardTest {
protected:
    // Types with the number of pieces of each.
    std::vector<std::pair<int, size_t>> found(const GameObjects* swaped = nullptr)
    {
        std::vector<std::pair<int, size_t>> result;
        for (const Ref<Combination>& combination : matrix().findCombinations(swaped))
            result.push_back({combination->getType(), combination->getObjects().size()});
        return result;
    }
};

TEST_F(CombinationsTest, TheShapeOfARunDecidesItsType)
{
    startBoard({{3, 3, 3}});
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::MATCH3, 3)));
    startBoard({{3, 3, 3, 3}});
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::MATCH4_ROW, 4)));
    startBoard({{3}, {3}, {3}, {3}});
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::MATCH4_COL, 4)));
    startBoard({{3, 3, 3, 3, 3, 3}});
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::MATCH5, 6)));
    startBoard({{3, 3, 3}, {3}, {3}});
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::LTYPE, 5)));
    startBoard({{3, 3, 3}, {0, 3}, {0, 3}});
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::TTYPE, 5)));
    startBoard({{0, 3}, {3, 3, 3}, {0, 3}});
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::CROSS, 5)));
    // What a long run leaves of the one that crosses it.
    startBoard({{3, 3, 3, 3, 3}, {0, 0, 3}, {0, 0, 3}});
    EXPECT_THAT(found(),
                ElementsAre(std::pair(CombinationType::MATCH5, 5), std::pair(CombinationType::UNKNOWN, 2)));
}

TEST_F(CombinationsTest, RunsThatTouchEachOtherHitEachPieceOnce)
{
    const std::pair FIVE(CombinationType::MATCH5, 5), CORNER(CombinationType::LTYPE, 5);
    startBoard({{3, 3, 3}, {0, 0, 3}, {0, 0, 3}, {}, {4, 4, 4}, {0, 0, 4}, {0, 0, 4}});
    EXPECT_THAT(found(), ElementsAre(CORNER, CORNER));
    // A run that has lost a piece to a long one makes no corner any more.
    startBoard({{3, 3, 3, 3, 3}, {0, 0, 0, 0, 3}, {0, 0, 3, 3, 3}});
    EXPECT_THAT(found(), ElementsAre(FIVE, std::pair(CombinationType::MATCH3, 3),
                                     std::pair(CombinationType::UNKNOWN, 1)));
    startBoard({{3, 3, 3, 3, 3}, {3}, {3, 3, 3}, {0, 0, 3}, {0, 0, 3}, {0, 0, 3}, {0, 0, 3}});
    EXPECT_THAT(found(), ElementsAre(FIVE, FIVE, std::pair(CombinationType::UNKNOWN, 3)));
}

TEST_F(CombinationsTest, SwappedSpecialsGoOffTogether)
{
    using Type = CombinationType;
    constexpr int ROW = 51, COLUMN = 62, DIAMOND = 13, X = 74, RAINBOW = 1002, CHIP = 5, MONSTER = 21,
                  TIMER_BOMB = 43, CHEESECAKE = 104;
    struct Case {
        int first, second;
        // Both 0 for no pair.
        int type;
        size_t pieces;
    };
    // In the middle of the board, the first one on the left.
    const Case cases[] = {
        {ROW, COLUMN, Type::BOMB_COL_ROW, 17},
        {ROW, ROW, Type::BOMB_COL_ROW, 17},
        {DIAMOND, DIAMOND, Type::BOMB_DOUBLE_BOMB_9, 25},
        {DIAMOND, X, Type::BOMB_X_9, 17 + 16},
        {X, X, Type::BOMB_DOUBLE_BOMB_X, 17 + 16},
        {ROW, DIAMOND, Type::BOMB_COL_ROW_9, 45},
        {DIAMOND, COLUMN, Type::BOMB_COL_ROW_9, 45},
        {X, ROW, Type::BOMB_ROW_X, 16 + 9},
        // Its partner stands beside the column.
        {X, COLUMN, Type::BOMB_COL_X, 16 + 9 + 1},
        {RAINBOW, X, Type::BOMB_RAINBOW_X, 2},
        {DIAMOND, RAINBOW, Type::BOMB_RAINBOW_9, 2},
        {RAINBOW, COLUMN, Type::BOMB_RAINBOW_LINE, 2},
        {RAINBOW, RAINBOW, Type::BOMB_DOUBLE_RAINBOW, 81},
        {CHIP, RAINBOW, Type::BOMB_COLOR, 2},
        {RAINBOW, MONSTER, 0, 0},
        {TIMER_BOMB, RAINBOW, 0, 0},
        {RAINBOW, CHEESECAKE, 0, 0},
        {ROW, CHIP, 0, 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(std::to_string(each.first) + " with " + std::to_string(each.second));
        startBoard({{}, {}, {}, {}, {0, 0, 0, 0, each.first, each.second}});
        const GameObjects pair = {Ref(&at(4, 4)), Ref(&at(5, 4))};
        const Combinations found = matrix().findCombinations(&pair);
        ASSERT_EQ(found.empty(), each.type == 0);
        if (found.empty())
            continue;
        EXPECT_EQ(found[0]->getType(), each.type);
        EXPECT_EQ(found[0]->getObjects().size(), each.pieces);
        EXPECT_EQ(found[0]->getMainObject(), pair[each.second == RAINBOW && each.first != RAINBOW]);
    }
}

TEST_F(CombinationsTest, APairHitsAPlateInEachCellOrOnce)
{
    struct Case {
        int first, second;
        size_t pieces;
        ptrdiff_t plateHits;
        bool mainIsLast;
    };
    constexpr int ROW = 51, COLUMN = 62, DIAMOND = 13, X = 74, RAINBOW = 1002;
    // The plate covers the cells (3, 0) to (4, 1).
    const Case cases[] = {{ROW, COLUMN, 17, 2, true},       {DIAMOND, DIAMOND, 10, 1, false},
                          {DIAMOND, ROW, 32 - 3, 1, false}, {X, ROW, 17 - 1, 1, false},
                          {X, DIAMOND, 17 + 8, 2, false},   {RAINBOW, RAINBOW, 81, 4, false}};
    for (const Case& each : cases) {
        SCOPED_TRACE(std::to_string(each.first) + " with " + std::to_string(each.second));
        startBoard({{each.first, each.second}});
        Ref<GameObject> plate = make<GameObjectPlateWithChoco>(5);
        put(3, 0, plate);
        for (auto [x, y] : {std::pair(4, 0), {3, 1}, {4, 1}})
            matrix().getCell(x, y)->moveObject(plate);
        const GameObjects pair = {Ref(&at(0, 0)), Ref(&at(1, 0))};
        const GameObjects hits = matrix().findCombinations(&pair).front()->getObjects();
        EXPECT_EQ(hits.size(), each.pieces);
        EXPECT_EQ(std::ranges::count(hits, plate), each.plateHits);
        EXPECT_EQ(hits.back() == pair[0], each.mainIsLast);
    }
}

TEST_F(CombinationsTest, SpecialsSetEachOtherOff)
{
    startBoard({{3, 3, 53}, {0, 0, 0}, {0, 0, 0}});
    put(7, 0, board().getObjectsFactory().getGameObjectByLevelObject(*make<LevelObject>(62, 2)));
    EXPECT_THAT(found(),
                ElementsAre(std::pair(CombinationType::MATCH3, 3), std::pair(CombinationType::BOMB_ROW, 6),
                            std::pair(CombinationType::BOMB_COL, 8)));
}
}
}

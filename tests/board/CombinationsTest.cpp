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
    std::pair<int, size_t> pairOf(int first, int second)
    {
        startBoard({{first, second}});
        const GameObjects pair = {Ref(&at(0, 0)), Ref(&at(1, 0))};
        return found(&pair).front();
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
    constexpr int ROW = 51, COLUMN = 62, DIAMOND = 13, X = 74, RAINBOW = 1002, CHIP = 5, MONSTER = 21;
    EXPECT_EQ(pairOf(ROW, COLUMN).first, CombinationType::BOMB_COL_ROW);
    EXPECT_EQ(pairOf(ROW, COLUMN).second, 17u);
    EXPECT_EQ(pairOf(DIAMOND, X).first, CombinationType::BOMB_X_9);
    EXPECT_EQ(pairOf(X, COLUMN).first, CombinationType::BOMB_COL_X);
    EXPECT_EQ(pairOf(RAINBOW, DIAMOND), std::pair(CombinationType::BOMB_RAINBOW_9, size_t(2)));
    EXPECT_EQ(pairOf(CHIP, RAINBOW), std::pair(CombinationType::BOMB_COLOR, size_t(2)));
    EXPECT_EQ(pairOf(RAINBOW, RAINBOW).first, CombinationType::BOMB_DOUBLE_RAINBOW);

    startBoard({{RAINBOW, MONSTER}});
    const GameObjects pair = {Ref(&at(0, 0)), Ref(&at(1, 0))};
    EXPECT_TRUE(found(&pair).empty());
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

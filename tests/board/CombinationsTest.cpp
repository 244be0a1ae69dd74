/*
 * Checks which combinations the board finds and how many pieces each one hits. The tests lay out a
 * board, name a swapped pair where one matters, and compare types and sizes in the order found.
 * Each special that is hit adds a combination of its own, which as a rule lists only what earlier
 * ones left. Larger pieces such as plates are the exception, as they can be hit in several cells.
 * Later tests cover boosts, finished pieces and possible moves.
 */
#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationFinder.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameDualColorObject.h"
#include "game/gameObjects/GameObjectCheescake.h"
#include "game/gameObjects/GameObjectColorBomb9Mini.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRowMini.h"
#include "game/gameObjects/GameObjectColorBombXMini.h"
#include "game/gameObjects/GameObjectColorPie.h"
#include "game/gameObjects/GameObjectDropDown.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/gameObjects/GameTopObjectChain.h"
#include "tests/board/BoardTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace quenbrook {
namespace {

class CombinationsTest : public BoardTest {
protected:
    // Types with the number of pieces of each.
    std::vector<std::pair<int, size_t>> found(const GameObjects* swaped = nullptr)
    {
        return typesOf(matrix().findCombinations(swaped));
    }
    // Keeps the order of the combinations, so the expectations also say which one is found first.
    static std::vector<std::pair<int, size_t>> typesOf(const Combinations& combinations)
    {
        std::vector<std::pair<int, size_t>> result;
        for (const Ref<Combination>& combination : combinations)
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
    // The place where two runs cross decides: the end of both makes an L, the middle of one a T,
    // the middle of both a cross. The shared piece counts once, so 3 + 3 gives 5.
    startBoard({{3, 3, 3}, {3}, {3}});
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::LTYPE, 5)));
    startBoard({{3, 3, 3}, {0, 3}, {0, 3}});
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::TTYPE, 5)));
    startBoard({{3}, {3, 3, 3}, {3}});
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
    // The long row takes (4, 0) from the column at x = 4, and the lower row then takes (4, 2).
    // Only (4, 1) is left.
    EXPECT_THAT(found(), ElementsAre(FIVE, std::pair(CombinationType::MATCH3, 3),
                                     std::pair(CombinationType::UNKNOWN, 1)));
    startBoard({{3, 3, 3, 3, 3}, {3}, {3, 3, 3}, {0, 0, 3}, {0, 0, 3}, {0, 0, 3}, {0, 0, 3}});
    // The row at the top and the column at x = 2 are the two fives. They leave (0, 1), (0, 2) and
    // (1, 2), which stay together as one rest.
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
        // Counted on a board of 9 x 9. Row and column share a cell: 9 + 9 - 1 = 17. A diamond
        // reaching 3 cells has 25. Three rows and three columns share nine cells: 27 + 27 - 9 =
        // 45. Two rainbows take all 81.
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
        {COLUMN, X, Type::BOMB_COL_X, 16 + 9 + 1},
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
        // The pieces aren't moved. The pair only tells the finder which two were swapped, and the
        // shape is centred on the first one.
        const GameObjects pair = {Ref(&at(4, 4)), Ref(&at(5, 4))};
        const Combinations found = matrix().findCombinations(&pair);
        ASSERT_EQ(found.empty(), each.type == 0);
        if (found.empty())
            continue;
        EXPECT_EQ(found[0]->getType(), each.type);
        EXPECT_EQ(found[0]->getObjects().size(), each.pieces);
        // The index is 1 only if the second piece is the sole rainbow. Otherwise the first piece
        // is the main one, also for two rainbows.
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
        // Fills only the plate's own cell. The loop below puts the same piece into the other
        // three.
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

TEST_F(CombinationsTest, TheMovedPieceBecomesTheSpecial)
{
    // Columns in a run from the first one on. 0 is no move.
    auto mainOf = [this](size_t length, int moved) {
        startBoard({{3, 3, 3, 3, 3}});
        // Cuts the run down to the wanted length by putting stones over its end.
        for (int x = static_cast<int>(length); x < 5; ++x)
            put(x, 0, make<GameObjectStone>(6));
        // The swap is pretended from below: the chip at (moved, 0) is taken to have come from row
        // 1.
        const GameObjects pair = {Ref(&at(moved, 1)), Ref(&at(moved, 0))};
        const Combinations combinations = matrix().findCombinations(moved > 0 ? &pair : nullptr);
        return combinations[0]->getMainObject()->getPosition()->getGameX();
    };
    EXPECT_EQ(mainOf(3, 0), 0);
    EXPECT_EQ(mainOf(4, 0), 0);
    // Without a move a run of five makes its special in the middle, and shorter ones in their
    // first cell. A moved piece comes before both.
    EXPECT_EQ(mainOf(5, 0), 2);
    EXPECT_EQ(mainOf(5, 3), 3);
    EXPECT_EQ(mainOf(4, 2), 2);
}

TEST_F(CombinationsTest, SpecialsSetEachOtherOff)
{
    startBoard({{3, 3, 53, 0, 0, 11, 0, 62}});
    matrix().getCell(5, 0)->setTopObject(make<GameTopObjectCage>());
    // The 53 is part of the run and fires its row: 9 - 3 = 6 pieces are left to it. They include
    // the 62, whose column has 9 - 1 = 8 left. The 11 is hit too, but its cage keeps it from going
    // off.
    EXPECT_THAT(found(),
                ElementsAre(std::pair(CombinationType::MATCH3, 3), std::pair(CombinationType::BOMB_ROW, 6),
                            std::pair(CombinationType::BOMB_COL, 8)));

    startBoard({{51, 51, 62}});
    const GameObjects pair = {Ref(&at(0, 0)), Ref(&at(1, 0))};
    // The row of the pair hits the 62 at (2, 0), which goes off after it and finds its own cell
    // taken.
    EXPECT_THAT(found(&pair), ElementsAre(std::pair(CombinationType::BOMB_COL_ROW, 17),
                                          std::pair(CombinationType::BOMB_COL, 8)));

    // A swapped colour bomb takes no second colour.
    startBoard({{1002, 3}, {1, 2, 4, 5, 6}, {2, 1, 5, 4, 1}});
    // There is no other chip of colour 3 on the board, so the bomb and its partner are the only
    // two pieces.
    const GameObjects rainbow = {Ref(&at(0, 0)), Ref(&at(1, 0))};
    for (int time = 0; time < 5; ++time)
        EXPECT_THAT(found(&rainbow), ElementsAre(std::pair(CombinationType::BOMB_COLOR, 2)));

    startBoard({{0, 0, 62}});
    put(4, 0, make<GameObjectColorBombRowMini>(3));
    // The small row bomb goes off without a run or a swap, and its row sets off the 62.
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::BOMB_ROW, 9),
                                     std::pair(CombinationType::BOMB_COL, 8)));
}

TEST_F(CombinationsTest, EachBlastHitsAPlateAnew)
{
    startBoard({{63, 63, 3}});
    Ref<GameObject> plate = make<GameObjectPlateWithChoco>(5);
    for (auto [x, y] : {std::pair(0, 4), {1, 4}, {0, 5}, {1, 5}})
        cell(x, y).moveObject(plate);
    const std::pair COLUMN(CombinationType::BOMB_COL, 8);
    // The run of three sets off both columns. Each has its top cell taken, and 9 - 1 = 8 holds for
    // the second one only because the plate counts there again.
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::MATCH3, 3), COLUMN, COLUMN));
}

TEST_F(CombinationsTest, TheFirstSmallBombGoesOffByItself)
{
    startBoard({});
    put(5, 4, make<GameObjectColorBomb9Mini>(3));
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::BOMB_RAINBOW_9_MINI, 5)));
    put(2, 6, make<GameObjectColorBombXMini>(3));
    // One of the two goes off at a time. The one in column 2 comes first, although it was placed
    // later and lies lower.
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::BOMB_RAINBOW_X_MINI, 5)));
}

TEST_F(CombinationsTest, BoostsTakeWhatCanBeDestroyed)
{
    using Builder = CombinationBuilder;
    startBoard({{3, 0, 62}, {3}});
    Ref<GameObject> firm = make<GameObjectDropDown>();
    put(0, 8, firm);
    const Position corner = Position::ofGamePosition(0, 0);
    auto one = [](int type, size_t pieces) { return ElementsAre(std::pair(type, pieces)); };
    // The row hits the 62, which adds its column without the cell they share.
    EXPECT_THAT(typesOf(Builder::getBoostRow(matrix(), corner)),
                ElementsAre(std::pair(CombinationType::BOOST_REMOVE_ROW, 9),
                            std::pair(CombinationType::BOMB_COL, 8)));
    // The column has nine cells, but the piece at (0, 8) can't be destroyed.
    EXPECT_THAT(typesOf(Builder::getBoostColumn(matrix(), corner)),
                one(CombinationType::BOOST_REMOVE_COL, 8));
    EXPECT_THAT(typesOf(Builder::getBoostRemoveByColor(matrix(), 3)),
                one(CombinationType::BOOST_REMOVE_BY_COLOR, 2));
    EXPECT_THAT(Builder::getBoostRemoveByColor(matrix(), 5), IsEmpty());
    EXPECT_THAT(typesOf(Builder::getBoostOneObjectRemove(matrix(), corner)),
                one(CombinationType::BOOST_REMOVE_ONE, 1));
    EXPECT_THAT(Builder::getBoostOneObjectRemove(matrix(), *firm->getPosition()), IsEmpty());
    // The firm piece isn't hit, yet as the first one given it remains the main object.
    const Combinations five = Builder::getBoostFiveObjectsRemove(matrix(), {firm, Ref(&at(0, 0))});
    EXPECT_THAT(typesOf(five), one(CombinationType::BOOST_FIVE_OBJECTS_REMOVE, 1));
    EXPECT_EQ(five[0]->getMainObject(), firm.get());
    EXPECT_THAT(typesOf(Builder::getPotionCombination(matrix(), *firm, 3)),
                one(CombinationType::POTION_BOOM, 3));
}

TEST_F(CombinationsTest, AllSpecialsGoOffAtOnceAndShareWhatTheyHit)
{
    startBoard({{51}});
    put(4, 4, make<GameObjectColorBombCol>(2));
    put(4, 7, make<GameObjectCheescake>(4, 3));
    put(8, 8, make<GameObjectRainbowBomb>());
    const std::pair ROW(CombinationType::BOMB_ROW, 9), RAINBOW(CombinationType::BOMB_COLOR, 1);
    auto column = [](size_t pieces) { return std::pair(CombinationType::BOMB_COL, pieces); };
    // The boost leaves cheesecakes out, but the column hits this one.
    EXPECT_THAT(typesOf(CombinationBuilder::getBoostDestroyAllBombs(matrix())),
                ElementsAre(ROW, column(8), RAINBOW, column(4)));
    // Here the cheesecake goes off as one of the specials and not because the column hits it. The
    // two columns share twelve pieces either way: 8 + 4 before, 7 + 5 now.
    EXPECT_THAT(typesOf(CombinationBuilder::getAllBombsCombination(matrix())),
                ElementsAre(ROW, column(7), column(5), RAINBOW));
}

TEST_F(CombinationsTest, FinishedPiecesGoOff)
{
    startBoard({});
    Ref<GameObject> plate = make<GameObjectPlateWithChoco>(5);
    for (auto [x, y] : {std::pair(3, 0), {4, 0}, {3, 1}, {4, 1}})
        matrix().getCell(x, y)->moveObject(plate);
    Ref<GameObjectColorPie> pie = make<GameObjectColorPie>(GameObjectType::COLOR_PIE_6);
    Ref<GameDualColorObject> dual = make<GameDualColorObject>(16);
    put(4, 4, pie);
    put(6, 6, dual);
    for (int color = 1; color <= 6; ++color) {
        // Asked before each colour is given, so the pieces must still be unfinished after five of
        // the six.
        EXPECT_THAT(found(), IsEmpty());
        pie->onColorActivate(color);
        dual->onColorActivate(color);
    }
    // The plate loses a piece with each hit.
    EXPECT_THAT(found(), ElementsAre(std::pair(CombinationType::BOMB_DOUBLE_RAINBOW, 81 - 4 - 1 + 4 * 5),
                                     std::pair(CombinationType::DUAL_COLOR_OBJECT, 1)));
}

TEST_F(CombinationsTest, DropDownPiecesAreCollectedWhereTheyFallButNotBySwapsAlone)
{
    startText("c = stone + collector\nS = stone\n\nboard\nS S S S\nS S S S\nS S S S\nS S S S\nc S S S\n");
    Ref<GameObject> piece = make<GameObjectDropDown>();
    // (0, 4) is the cell with the collector, the only one on this board.
    put(0, 4, piece);
    const GameObjects pair = {piece, Ref(&at(1, 4))};
    const std::pair COLLECTED(CombinationType::UNKNOWN, 1);
    EXPECT_THAT(found(), ElementsAre(COLLECTED));
    // The swap alone takes nothing, although the piece lies on the collector. It is collected once
    // the swap also makes a run.
    EXPECT_THAT(found(&pair), IsEmpty());
    // The pair was made before these chips, so its second entry is still the stone that lay at (1,
    // 4).
    for (int x = 1; x <= 3; ++x)
        put(x, 4, make<GameColorObject>(3));
    EXPECT_THAT(found(&pair), ElementsAre(std::pair(CombinationType::MATCH3, 3), COLLECTED));
}

TEST_F(CombinationsTest, ChainsBesideAPieceDontHideItsRun)
{
    startBoard({{3, 3}, {3, 3}, {3, 5}});
    matrix().getCell(0, 0)->setTopObject(make<GameTopObjectChain>());
    const CombinationFinder finder(matrix());
    // The column at x = 0 counts as a run from each of its cells, even from the chained one.
    // Column 1 has only two equal chips.
    for (int y : {0, 1, 2})
        EXPECT_TRUE(finder.isCombinationForCell(matrix().getCell(0, y)));
    EXPECT_FALSE(finder.isCombinationForCell(matrix().getCell(1, 1)));
    // An empty cell is never part of a run, and the same finder sees the change.
    matrix().getCell(0, 1)->setObject(nullptr);
    EXPECT_FALSE(finder.isCombinationForCell(matrix().getCell(0, 1)));
}

TEST_F(CombinationsTest, AMoveIsPossibleUnlessSomethingHoldsItsPieces)
{
    startBoard({{3, 5, 3, 3}});
    auto line = [this] {
        const std::optional<CombinationCandidate> move = matrix().findCandidate();
        return move ? move->getLine() : GameObjects();
    };
    // Swapping the first two chips would give 5 3 3 3. The line names the chip that moves and the
    // two it would join, where they stand now.
    EXPECT_THAT(line(), ElementsAre(Ref(&at(0, 0)), Ref(&at(2, 0)), Ref(&at(3, 0))));
    EXPECT_TRUE(found().empty());
    // The wall stands between the two cells that would have to swap.
    buildWall(0, 0);
    EXPECT_THAT(line(), IsEmpty());

    // Column 0 holds the chip that moves, column 1 the one it would change places with, and column
    // 2 a chip of the run to be made.
    for (int x : {0, 1, 2}) {
        startBoard({{3, 5, 3, 3}});
        // A chained piece ends a run as well.
        matrix().getCell(x, 0)->setTopObject(make<GameTopObjectChain>());
        EXPECT_THAT(line(), IsEmpty());
    }
    // A colour bomb goes with any chip.
    startBoard({{3, 0, 5}, {0, 0, 1002}});
    // The chip at (0, 0) has no bomb beside it, so the move is the one at (2, 0) with the bomb
    // right below.
    EXPECT_THAT(line(), ElementsAre(Ref(&at(2, 0)), Ref(&at(2, 1))));
}

}
}

/*
 * Lays pieces on a small test board, runs destruction waves over them and checks what is removed,
 * worn down, recolored or made. In many tests the piece stands at (1, 1) and is hit by match,
 * which lays three chips in row 0 and runs one wave. The board and its pieces keep their state
 * from one wave to the next inside a test, so the order of the hits matters. Other tests ask a
 * bomb for its targets without a wave, hand a ready combination to waveOf, or look at the art of a
 * piece.
 */
#include "customDisplayObjects/ClipAnim.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameCellStone.h"
#include "game/gameObjects/GameCellStoneCellGenerator.h"
#include "game/gameObjects/GameDualColorObject.h"
#include "game/gameObjects/GameFindObject.h"
#include "game/gameObjects/GameObjectBoomStar.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectChainGenerator.h"
#include "game/gameObjects/GameObjectCheescake.h"
#include "game/gameObjects/GameObjectColorBomb9Mini.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombX.h"
#include "game/gameObjects/GameObjectColorBombXMini.h"
#include "game/gameObjects/GameObjectColorHat.h"
#include "game/gameObjects/GameObjectColorPie.h"
#include "game/gameObjects/GameObjectColorPie3.h"
#include "game/gameObjects/GameObjectColoredLetter.h"
#include "game/gameObjects/GameObjectDropDown.h"
#include "game/gameObjects/GameObjectFogGenerator.h"
#include "game/gameObjects/GameObjectFoodColoring.h"
#include "game/gameObjects/GameObjectGenerator.h"
#include "game/gameObjects/GameObjectJelly.h"
#include "game/gameObjects/GameObjectLock.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "game/gameObjects/GameObjectPlateWithChocoRect.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectStoneGenerator.h"
#include "game/gameObjects/GameObjectSunMoon.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"
#include "tests/board/BoardTest.h"
#include "utils/MathExt.h"

#include <gmock/gmock.h>
#include <set>

using testing::ElementsAre;

namespace quenbrook {
namespace {

using Type = GameObjectType;

class DestructionTest : public BoardTest {
protected:
    // A match right above the cell (1, 1).
    Ref<LogicOperationDestroy> match(int color)
    {
        // The list belongs to the board and outlives a wave, so it is emptied first: what an
        // earlier match left in it must not affect this one.
        board().getBucketObjects().clear();
        // These are the cells (0, 0) to (2, 0). They are overwritten on each call, so a test can
        // match again and again, with another color each time.
        for (int x = 0; x < 3; ++x)
            put(x, 0, make<GameColorObject>(color));
        return wave();
    }
    // Stands one piece in several cells. The steps count from (1, 1), so {1, 0}, {0, 1}, {1, 1}
    // make a square that ends at (2, 2). All the cells hold the same object, not copies, and a hit
    // on one of them is a hit on the whole piece.
    void putLarge(Ref<GameObject> piece, std::initializer_list<GameConst::Step> otherCells)
    {
        put(1, 1, piece);
        for (const GameConst::Step& step : otherCells)
            cell(1 + step.x, 1 + step.y).moveObject(piece);
    }
    // Counts the records of destroyed objects, so one piece that is hit in two cells can add more
    // than one. Callers may pass a dereferenced temporary, since the operation lives until the end
    // of the full expression.
    static ptrdiff_t countOf(const LogicOperationDestroy& wave, int type)
    {
        return std::ranges::count_if(wave.getDestroyed(), [type](const ObjectDestroyInfo& info) {
            return info.getGameObject()->getType() == type;
        });
    }
};

// Asks each bomb for its targets directly, with no wave, so the board changes only where the test
// puts something. The counts depend on the place: an edge or a corner cuts the shape.
TEST_F(DestructionTest, BlastsReachTheCellsOfTheirShape)
{
    startBoard({});
    // The bucket fills (1, 1) to (2, 2). The row bomb at (0, 1) leaves out both of its cells on
    // that row, 9 - 2 = 7, while the diagonal from (0, 0) counts both of its cells there and keeps
    // all 8.
    putLarge(make<GameObjectBucket>(4), {{1, 0}, {0, 1}, {1, 1}});
    struct Case {
        Ref<GameObjectColorLineBomb> bomb;
        int x, y;
        size_t pieces;
        bool hitsItself;
    };
    // Worked examples: the diamond of radius 2 holds 13 cells, and at the right edge the columns
    // 8, 7 and 6 keep 5 + 3 + 1 = 9. The last argument of a cheesecake is its direction: 1 points
    // up, so from row 0 it hits nothing, 3 points right and 6 down to the left, with 8 cells each.
    const Case cases[] = {
        {make<GameObjectColorBombRow>(3), 0, 4, 9, true},
        {make<GameObjectColorBombRow>(3), 0, 1, 7, true},
        {make<GameObjectColorBombCol>(3), 8, 4, 9, true},
        {make<GameObjectColorBombX>(3), 0, 0, 8, false},
        {make<GameObjectColorBombX>(3), 4, 4, 16, false},
        {make<GameObjectColorBombXMini>(3), 4, 0, 2, false},
        {make<GameObjectColorBomb9>(3), 8, 4, 9, true},
        {make<GameObjectColorBomb9Mini>(3), 8, 4, 3, false},
        {make<GameObjectCheescake>(3, 1), 4, 0, 0, false},
        {make<GameObjectCheescake>(3, 3), 0, 4, 8, false},
        {make<GameObjectCheescake>(3, 6), 8, 0, 8, false},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.bomb->toString());
        put(each.x, each.y, each.bomb);
        const GameObjects hit = each.bomb->getDestroyObjects(matrix(), *each.bomb->getPosition());
        EXPECT_EQ(hit.size(), each.pieces);
        EXPECT_EQ(std::ranges::count(hit, each.bomb), each.hitsItself);
        // A stone replaces the bomb so that the cell stays filled. A hole here would lower the
        // count of a later case whose ray crosses it, such as the diagonals from (4, 4) that end
        // in (0, 0).
        put(each.x, each.y, make<GameObjectStone>(6));
    }
    // A ray passes over gaps and over what it can't destroy.
    matrix().getCell(3, 3)->setObject(nullptr);
    put(2, 2, make<GameObjectDropDown>());
    // This bomb isn't on the board; the position passed in is enough. The hole at (3, 3) and the
    // drop down at (2, 2) cost one target each, yet (1, 1) and (0, 0) behind them still count,
    // which gives 14.
    const GameObjects hit =
        GameObjectColorBombX(3).getDestroyObjects(matrix(), Position::ofGamePosition(4, 4));
    EXPECT_EQ(hit.size(), 16u - 2);

    Ref<GameObjectColorPie3> pie = make<GameObjectColorPie3>(123);
    put(8, 8, pie);
    EXPECT_EQ(pie->getDestroyObjects(matrix(), *pie->getPosition()).size(), 9u);
}

// The second star stands two cells away, on the tip of the first one's diamond, so it goes off
// too. The shared cells are the two stars and three in column 3, hence 13 + 13 - 5 = 21 with no
// cell counted twice.
TEST_F(DestructionTest, StarsSetEachOtherOff)
{
    startBoard({});
    Ref<GameObjectBoomStar> star = make<GameObjectBoomStar>(3);
    put(2, 4, star);
    put(4, 4, make<GameObjectBoomStar>(4));
    // Two diamonds of 13 that share 5.
    EXPECT_EQ(star->getBoomDestroyObjects(matrix()).size(), 21u);
}

// Gives each piece a series of matches and notes its state after each one that it survives. Three
// matches with two states therefore mean that the third hit destroyed the piece.
TEST_F(DestructionTest, HitsWearPiecesDown)
{
    struct Case {
        Ref<GameObject> piece;
        std::vector<int> matches;
        std::vector<int> states;
        // Whether the last one destroys it.
        bool isGone;
    };
    startBoard({});
    // The pie of five drops to 4 with the first 3, ignores the second 3 and the 5, and drops to 3
    // with the 1. The pie made with 135 takes the colors 1, 3 and 5: the 2 leaves it at 0, then 3
    // and 1 bring it to 2 and 1. The chain generator stays on the board at 0.
    const Case cases[] = {
        {make<GameObjectLock>(3), {3, 4, 5}, {2, 1}, true},
        {make<GameObjectSunMoon>(), {3, 4}, {1, 2}, false},
        {make<GameObjectFoodColoring>(5), {3, 3, 3}, {1, 2}, true},
        {make<GameObjectChainGenerator>(nullptr), {3, 3, 3}, {1, 0, 0}, false},
        {make<GameObjectColorPie>(Type::COLOR_PIE_5), {3, 3, 5, 1}, {4, 4, 4, 3}, false},
        {make<GameObjectColorPie3>(135), {2, 3, 1}, {0, 2, 1}, false},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.piece->toString());
        put(1, 1, each.piece);
        std::vector<int> states;
        for (int color : each.matches) {
            match(color);
            // Compares the object itself and not just whether the cell is filled, so a different
            // piece in that cell would not add a state.
            if (cell(1, 1).getObject() == each.piece.get())
                states.push_back(each.piece->getState());
        }
        EXPECT_EQ(states, each.states);
        EXPECT_EQ(cell(1, 1).getObject() == nullptr, each.isGone);
    }
}

// A colored letter needs its own color first: 4 does nothing, 3 takes the color away and leaves 0,
// and from then on a 4 destroys it as well.
TEST_F(DestructionTest, ColorsGoOneByOne)
{
    startBoard({});
    Ref<GameObjectColoredLetter> letter = make<GameObjectColoredLetter>(3);
    put(1, 1, letter);
    match(4);
    EXPECT_EQ(letter->getColor(), 3);
    match(3);
    EXPECT_EQ(letter->getColor(), 0);
    match(4);
    EXPECT_EQ(cell(1, 1).getObject(), nullptr);

    // The digits of 35 are the two halves. The match with 5 takes that half, so 3 is the one color
    // left to ask for.
    Ref<GameDualColorObject> halves = make<GameDualColorObject>(35);
    put(1, 1, halves);
    EXPECT_EQ(match(5)->getChanged().size(), 1u);
    EXPECT_EQ(halves->getRandomColor(), 3);
    // It keeps its look until it goes.
    EXPECT_TRUE(match(3)->getChanged().empty());
    EXPECT_TRUE(halves->isComplete());
    EXPECT_EQ(&at(1, 1), halves.get());
    // The match that completed the piece left it in its cell; it takes one more wave, with no new
    // chips laid, to remove it.
    wave();
    EXPECT_EQ(cell(1, 1).getObject(), nullptr);
}

TEST_F(DestructionTest, FoodColoringDyesTheColorThatSetItOff)
{
    startBoard({});
    Ref<GameObjectFoodColoring> coloring = make<GameObjectFoodColoring>(5);
    // By the table of hits above, state 2 is the last one before the coloring goes, so the next
    // match sets it off.
    coloring->setState(2);
    put(1, 1, coloring);
    put(5, 5, make<GameColorObject>(3));
    put(6, 5, make<GameColorObject>(4));
    Ref<LogicOperationDestroy> step = match(3);
    // An assertion that stops the test, because the next lines read the first entry. One entry
    // means that the chip with 4 at (6, 5) was left alone and that the 3 at (5, 5) was dyed to 5.
    ASSERT_EQ(step->getChangedColors().size(), 1u);
    EXPECT_EQ(step->getChangedColors()[0].object.get(), &at(5, 5));
    EXPECT_EQ(step->getChangedColors()[0].color, 5);
}

TEST_F(DestructionTest, PlatesGiveAPieceWithEachHitUntilTheyAreEmpty)
{
    startBoard({});
    putLarge(make<GameObjectPlateWithChoco>(), {{1, 0}, {0, 1}, {1, 1}});
    // A match above touches two of its cells.
    for (int hit = 0; hit < 4; ++hit) {
        // Two of the plate's four cells lie under the chips, so a match takes two pieces: the
        // state reads 8, 6, 4 and 2 before the hits, and the fourth hit empties the plate.
        EXPECT_EQ(at(2, 2).getState(), 8 - 2 * hit);
        EXPECT_EQ(countOf(*match(3), Type::BROWNIE_PLATE_SLAVE), 2);
    }
    for (auto [x, y] : {std::pair(1, 1), {2, 1}, {1, 2}, {2, 2}})
        EXPECT_EQ(cell(x, y).getObject(), nullptr);

    // 12 means one cell wide and two high, so there is one cell besides the master. Just the upper
    // one touches the match, which makes it one piece a hit and six hits to the end.
    Ref<GameObjectPlateWithChocoRect> bar = make<GameObjectPlateWithChocoRect>(12);
    EXPECT_THAT(bar->getCellsSlave().size(), 1u);
    putLarge(bar, {bar->getCellsSlave()[0]});
    for (int hit = 0; hit < 6; ++hit)
        EXPECT_EQ(countOf(*match(3), Type::BROWNIE_PLATE_SLAVE), 1);
    EXPECT_EQ(cell(1, 1).getObject(), nullptr);
    EXPECT_EQ(cell(1, 2).getObject(), nullptr);
}

// Three sources with different ends: the stone generator gives stones with each hit and stays, the
// generator turns into a puzzle itself on its third hit, and the bucket pours on its second and
// stays.
TEST_F(DestructionTest, GeneratorsGiveWhatTheyHold)
{
    startBoard({});
    putLarge(make<GameObjectStoneGenerator>(2), {{1, 0}, {0, 1}, {1, 1}});
    for (int hit = 0; hit < 3; ++hit)
        EXPECT_GT(countOf(*match(3), Type::STONE), 0);
    EXPECT_EQ(at(1, 1).getType(), Type::STONE_GENERATOR_MASTER);

    auto puzzles = [this] {
        int count = 0;
        for (int x = 0; x < matrix().getWidth(); ++x)
            count += at(x, 8).getType() == Type::PUZZLE;
        return count;
    };
    // The colors alternate 1, 2, 1, 2, so the row can't match by itself. It holds no puzzles at
    // first, so the ones counted there later were made by the hits.
    auto putChips = [this] {
        for (int x = 0; x < matrix().getWidth(); ++x)
            put(x, 8, make<GameColorObject>(x % 2 + 1));
    };
    Ref<LevelObject> kind(Game::getStaticData()->getLevelObjects()->getById(Type::PUZZLE));
    startBoard({});
    putChips();
    put(1, 1, make<GameObjectGenerator>(nullptr, kind));
    match(3);
    match(3);
    EXPECT_EQ(puzzles(), 0);
    match(3);
    EXPECT_EQ(puzzles(), 2);
    EXPECT_EQ(at(1, 1).getType(), Type::PUZZLE);

    startBoard({});
    putChips();
    Ref<GameObjectBucket> bucket = make<GameObjectBucket>(2);
    bucket->setAvailableGroup(Type::PUZZLE);
    putLarge(bucket, {{1, 0}, {0, 1}, {1, 1}});
    // This match touches two cells of the bucket but doesn't fill it yet, though it was made with
    // 2: a wave counts once for a large piece, not once a cell.
    match(3);
    EXPECT_EQ(puzzles(), 0);
    match(3);
    EXPECT_EQ(puzzles(), 4);
    EXPECT_EQ(&at(1, 1), bucket.get());
}

TEST_F(DestructionTest, BlastsFillABucketButOfTheBoostsOnlyTheOneThatWasAimed)
{
    startBoard({});
    // Made with 9, it has room for the few hits of this test. A bucket that filled up could change
    // its state in another way and blur the comparison in isFilledBy.
    const Ref<GameObject> bucket = make<GameObjectBucket>(9);
    put(1, 1, bucket);
    auto isFilledBy = [&](int combinationType) {
        board().getBucketObjects().clear();
        const int before = bucket->getState();
        waveOf({make<Combination>(GameObjects{bucket}, bucket, combinationType)});
        return bucket->getState() > before;
    };
    for (int type : {CombinationType::BOMB_9, CombinationType::BOOST_REMOVE_ONE})
        EXPECT_TRUE(isFilledBy(type)) << type;
    for (int type : {CombinationType::BOOST_REMOVE_BY_COLOR, CombinationType::BOOST_REMOVE_ROW,
                     CombinationType::BOOST_REMOVE_COL, CombinationType::BOOST_FIVE_OBJECTS_REMOVE})
        EXPECT_FALSE(isFilledBy(type)) << type;
}

// Opens a hundred hats on a board without portals and on one with them, and collects the types of
// the results that can't be moved. With portals that set must stay empty.
TEST_F(DestructionTest, HatsLeaveNothingFixedWherePortalsAre)
{
    std::set<int> fixed[2];
    for (bool hasPortals : {false, true}) {
        startText(hasPortals ? "i = any + portal in 1\no = any + portal out 1\n\nboard\ni . o .\n. . . .\n"
                             : "board\n. . . .\n. . . .\n");
        for (int time = 0; time < 100; ++time) {
            put(0, 0, make<GameObjectColorHat>(3));
            // The combination holds the hat alone, so no neighbor has to match, and this reference
            // keeps the hat alive through the wave.
            const GameObjects hat = {Ref(&at(0, 0))};
            waveOf({make<Combination>(hat, hat[0], CombinationType::UNKNOWN)});
            // Stops the test on an empty cell, since at reads the object there in the next line.
            ASSERT_NE(cell(0, 0).getObject(), nullptr);
            if (!at(0, 0).isMovable(nullptr))
                fixed[hasPortals].insert(at(0, 0).getType());
        }
    }
    // A std::set runs in ascending order, so the types have to be listed that way here.
    EXPECT_THAT(fixed[false], ElementsAre(Type::JELLY, Type::STONE));
    EXPECT_THAT(fixed[true], ElementsAre());
}

TEST_F(DestructionTest, ABreakerCracksTheChipsBesideIt)
{
    // Row 1 has the breaker between 1 and 2, and row 2 has 4 below it. Those three share a side
    // with it and crack; the 5 at (2, 2) touches it by a corner and doesn't.
    startBoard({{}, {1, 3021, 2}, {0, 4, 5}});
    match(3);
    EXPECT_EQ(cell(1, 1).getObject(), nullptr);
    // The cast isn't checked, so ask this only about cells that hold colored chips.
    auto isBroken = [this](int x, int y) { return static_cast<GameColorObject&>(at(x, y)).isBroken(); };
    EXPECT_TRUE(isBroken(0, 1) && isBroken(2, 1) && isBroken(1, 2));
    EXPECT_FALSE(isBroken(2, 2));
}

// Both cages lie right below the match. The one over the chip at (0, 1) stays, while the one over
// the puzzle at (1, 1) is used up and the puzzle under it survives.
TEST_F(DestructionTest, ACageTakesTheHitForAnObstacleOnly)
{
    startBoard({{}, {1, 1000}});
    cover(0, 1, make<GameTopObjectCage>());
    cover(1, 1, make<GameTopObjectCage>());
    match(3);
    EXPECT_NE(cell(0, 1).getTopObject(), nullptr);
    EXPECT_EQ(cell(1, 1).getTopObject(), nullptr);
    EXPECT_EQ(at(1, 1).getType(), Type::PUZZLE);
}

TEST_F(DestructionTest, TargetsAreTakenWhereTheyLieOpen)
{
    startText("c = any + collector\n\nboard\n. . . .\nc . . .\n. . . .\n");
    put(0, 1, make<GameObjectDropDown>());
    put(3, 1, make<GameObjectDropDown>());
    EXPECT_TRUE(wave()->isDestroyedDropDown());
    EXPECT_EQ(cell(0, 1).getObject(), nullptr);
    EXPECT_EQ(at(3, 1).getType(), Type::DROP_DOWN);

    startBoard({});
    // It is one cell wide and two high, so it also lies under (0, 1). The stone there keeps it
    // hidden although its own corner is open, and once the stone is gone a plain wave takes it.
    Ref<GameFindObject> hidden = make<GameFindObject>(12);
    hidden->setPosition(cell(0, 0).getPosition());
    cell(0, 0).setFindObject(hidden);
    Ref<GameCellStone> stone = make<GameCellStone>(2);
    stone->setPosition(cell(0, 1).getPosition());
    cell(0, 1).setCellObject(stone);
    wave();
    EXPECT_NE(cell(0, 0).getFindObject(), nullptr);
    cell(0, 1).setCellObject(nullptr);
    EXPECT_EQ(countOf(*wave(), Type::FIND_OBJECT), 1);
    EXPECT_EQ(cell(0, 0).getFindObject(), nullptr);
}

// Compares what lies under the three matched chips with what lies under a jelly. The stones under
// the chips go from 3 to 2 and from 1 to nothing, while the stone under the jelly keeps its 2 even
// though the jelly is destroyed.
TEST_F(DestructionTest, CellStonesWearDownWithWhatIsDestroyedOverThem)
{
    startBoard({});
    auto lay = [this](int x, int y, Ref<GameCellObject> under) {
        under->setPosition(cell(x, y).getPosition());
        cell(x, y).setCellObject(under);
    };
    lay(0, 0, make<GameCellStoneCellGenerator>());
    lay(1, 0, make<GameCellStone>(3));
    lay(2, 0, make<GameCellStone>(1));
    lay(1, 1, make<GameCellStone>(2));
    put(1, 1, make<GameObjectJelly>(3));
    match(3);
    EXPECT_EQ(cell(1, 1).getObject(), nullptr);
    EXPECT_EQ(cell(1, 1).getCellObject()->getState(), 2);
    EXPECT_EQ(cell(1, 0).getCellObject()->getState(), 2);
    EXPECT_EQ(cell(2, 0).getCellObject(), nullptr);
    // The generator under (0, 0) is replaced by a stone and lays another below it. Its right
    // neighbor already had a stone, which just wore down from 3 to 2.
    for (auto [x, y] : {std::pair(0, 0), {0, 1}}) {
        EXPECT_EQ(cell(x, y).getCellObject()->getType(), Type::STONE_CELL);
        EXPECT_EQ(cell(x, y).getCellObject()->getState(), 1);
    }
}

TEST_F(DestructionTest, PavingThatIsLaidInPlayCountsForTheTarget)
{
    // The underscore is a hole at (2, 1), right beside the cell of the layer. That leaves its own
    // cell and the ones above, below and to the left: four new stones, which raise the target from
    // 10 to 14.
    startText("targets paving:10\n\nboard\n. . . .\n. . _ .\n. . . .\n");
    Ref<GameCellStoneCellGenerator> layer = make<GameCellStoneCellGenerator>();
    layer->setPosition(cell(1, 1).getPosition());
    cell(1, 1).setCellObject(layer);
    const GameObjects piece = {Ref(&at(1, 1))};
    waveOf({make<Combination>(piece, piece[0], CombinationType::UNKNOWN)});
    // None in the hole.
    EXPECT_EQ(cell(2, 1).getCellObject(), nullptr);
    EXPECT_EQ(level->getLevel()->getTargets().getNeedObjectById(Type::STONE_CELL)->getCount(), 10 + 4);
}

// Emptied plates must not come back as new ones.
TEST_F(DestructionTest, ANewPlateIsFull)
{
    startBoard({});
    auto left = [this](int number) {
        // A piece of the plate counts as shown while the content of its bone has a width.
        auto* art = dynamic_cast<ClipAnim*>(at(4, 4).getContentClip());
        return art->getBoneContent("obj_" + std::to_string(number))->width() > 0;
    };
    put(4, 4, make<GameObjectPlateWithChoco>());
    at(4, 4).onChangeState(3);
    EXPECT_TRUE(left(3));
    EXPECT_FALSE(left(4));
    // The plate drawn with three pieces is replaced in the same cell. The new one must show its
    // eighth piece, so nothing of the old drawing may carry over.
    put(4, 4, make<GameObjectPlateWithChoco>());
    EXPECT_TRUE(left(8));
}

// Direction 3 fires to the right, a quarter turn from up. The cake is drawn before the color
// changes, so the test fails if recoloring resets the rotation.
TEST_F(DestructionTest, ARecoloredCheesecakePointsWhereItFires)
{
    Ref<GameObjectCheescake> cake = make<GameObjectCheescake>(3, 3);
    cake->redraw();
    cake->setColor(4);
    EXPECT_DOUBLE_EQ(cake->getContentClip()->rotation(), MathExt::getRadians(90));
}

TEST_F(DestructionTest, TheSecondColorFillsTheRightHalf)
{
    Ref<GameDualColorObject> halves = make<GameDualColorObject>(35);
    halves->redraw();
    auto* art = dynamic_cast<ClipAnim*>(halves->getContentClip());
    // Both bounds are taken in the space of the same art, so they can be compared: the right half
    // has to begin where the left one ends, give or take 2.
    const Rectangle left = art->getSlotContent("left")->getBounds(art);
    const Rectangle right = art->getSlotContent("right")->getBounds(art);
    EXPECT_NEAR(right.x, left.right(), 2);
}

TEST_F(DestructionTest, AMilkGeneratorPoursOnce)
{
    startBoard({});
    Ref<GameObjectFogGenerator> source = make<GameObjectFogGenerator>();
    put(4, 4, source);
    // (6, 4) is two cells away and is refused; (5, 4) is next to the source and starts the
    // pouring.
    EXPECT_FALSE(source->move(cell(6, 4).getPosition()));
    EXPECT_TRUE(source->move(cell(5, 4).getPosition()));
    auto* art = dynamic_cast<ClipAnim*>(source->getContentClip());
    // The clip still runs after the first step and has stopped after the second. A looping clip
    // would go on playing and fail the last check.
    play(1);
    EXPECT_TRUE(art->isPlaying());
    play(1);
    EXPECT_FALSE(art->isPlaying());
}

}
}

/*
 * Sets up small boards, runs single logic steps on them and checks the cells, pieces and records
 * that are left. A test builds its board with startBoard or startText, changes single cells with
 * put and cover, then calls wave, waveOf or board().run. The lists for startBoard go row by row,
 * while put, cover, at and cell take x first, so {{3, 3, 3}, {0, 5}} has its 5 at (1, 1). A 0 in a
 * list leaves the stone that fills the board, with state 6. Several tests run the same step object
 * twice, because what it remembers between runs is part of what they check.
 */
#include "core/Game.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameDualColorObject.h"
#include "game/gameObjects/GameObjectBox.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectCaramelMarshmellow.h"
#include "game/gameObjects/GameObjectChainGenerator.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombRowMini.h"
#include "game/gameObjects/GameObjectColorPie.h"
#include "game/gameObjects/GameObjectColorPie3.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectGenerator.h"
#include "game/gameObjects/GameObjectJelly.h"
#include "game/gameObjects/GameObjectLock.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "game/gameObjects/GameObjectPotion.h"
#include "game/gameObjects/GameObjectPuzzle.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectSugarCookie.h"
#include "game/gameObjects/GameObjectSunMoon.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/gameObjects/GameTopObjectChain.h"
#include "game/gameObjects/GameTopObjectDisplayCase.h"
#include "game/logic/LogicOperationAddNewObjects.h"
#include "game/logic/LogicOperationMoveDown.h"
#include "game/logic/LogicOperationUpdateChainGenerators.h"
#include "game/logic/LogicOperationUpdateDisplayCases.h"
#include "game/logic/LogicOperationUpdateMilk.h"
#include "game/logic/LogicOperationUpdateSpinners.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"
#include "tests/board/BoardTest.h"

#include <algorithm>
#include <set>

namespace quenbrook {
namespace {

using Type = GameObjectType;

// Single steps on the board model, without their animations.
class RulesTest : public BoardTest {
protected:
    // The direction is 0 for straight down, -1 for down and to the left, and 1 for down and to the
    // right. It is set before each run, so one step object can be driven through several
    // directions while its moved paths add up.
    LogicOperationResult fall(LogicOperationMoveDown& step, int direction)
    {
        step.setDirection(direction);
        return board().run(step);
    }
};

// The chip starts at (1, 0) and a wall above (1, 3) stops it at (1, 2). From there it can only
// leave by sliding to (0, 3).
TEST_F(RulesTest, PiecesFallAndSlideAroundWalls)
{
    startBoard({{3}});
    // Only the top five rows of three columns are emptied, so whatever falls here lands on the
    // stones below.
    for (int x = 0; x < 3; ++x)
        for (int y = 0; y < 5; ++y)
            cell(x, y).setObject(nullptr);
    put(1, 0, make<GameColorObject>(3));
    put(2, 0, make<GameColorObject>(4));
    // The caged chip has free cells below it, so if it is still at (2, 0) at the end, it was the
    // cage that held it.
    cover(2, 0, make<GameTopObjectCage>());
    Ref<GameObject> piece(&at(1, 0));
    LevelCellWalls roof;
    // Side 0 is the upper edge of the cell: the chip is stopped on its way into (1, 3), not on its
    // way out.
    roof.addWall(0);
    cell(1, 3).setWalls(roof);

    Ref<LogicOperationMoveDown> step = make<LogicOperationMoveDown>(board());
    EXPECT_EQ(fall(*step, 0), LogicOperationResult::SUCCESS);
    EXPECT_EQ(cell(1, 2).getObject(), piece.get());
    // One run carries a piece as far as it can go, so a second run in the same direction finds
    // nothing to move and says NONE.
    EXPECT_EQ(fall(*step, 0), LogicOperationResult::NONE);
    EXPECT_EQ(fall(*step, -1), LogicOperationResult::SUCCESS);
    EXPECT_EQ(cell(0, 3).getObject(), piece.get());
    // Two cells down, and one down and aside.
    EXPECT_EQ(step->getMovedInfo().getMovedPathLength(*piece), 4);
    EXPECT_NE(cell(2, 0).getObject(), nullptr);
}

// Column 0 leads through a portal from (0, 1) to (0, 3), column 2 has a hole at (2, 1), and column
// 3 has a collector at (3, 2). The chips get the types 1, 3 and 4, so each can be told apart where
// it lands.
TEST_F(RulesTest, PiecesFallThroughPortalsAndHolesOntoCollectors)
{
    startText("a = any + portal in 1\nA = any + portal out 1\nC = any + collector\n\n"
              "board\n. . . .\na . _ .\n. . . C\nA . . .\n. . . .\n");
    for (int x = 0; x < 4; ++x)
        for (int y = 0; y < 5; ++y)
            cell(x, y).setObject(nullptr);
    for (int x : {0, 2, 3})
        put(x, 0, make<GameColorObject>(x + 1));
    Ref<LogicOperationMoveDown> step = make<LogicOperationMoveDown>(board());
    // This result isn't checked; the NONE from the next run shows that all three chips have come
    // to rest.
    fall(*step, 0);
    EXPECT_EQ(fall(*step, 0), LogicOperationResult::NONE);
    // A portal is one step, however far it leads.
    EXPECT_EQ(step->getMovedInfo().getMovedPathLength(at(0, 4)), 3);
    EXPECT_EQ(at(2, 4).getType(), 3);
    EXPECT_EQ(at(3, 2).getType(), 4);

    // Where the exit is taken, nothing leaves the entry any other way.
    put(0, 3, make<GameColorObject>(5));
    // The chip in the entry has a free cell at (1, 2), down and to the right. It must wait for the
    // exit at (0, 3) all the same, both when falling straight and when sliding.
    put(0, 1, make<GameColorObject>(6));
    EXPECT_EQ(fall(*step, 0), LogicOperationResult::NONE);
    fall(*step, 1);
    EXPECT_NE(cell(0, 1).getObject(), nullptr);
}

// The spawners at (0, 0) and (0, 2) both feed column 0. The lower cells could be reached from
// either, so the test counts the new pieces: four empty cells must give four, not six.
TEST_F(RulesTest, SourcesInOneColumnFillACellOnce)
{
    startText("s = any + spawner\n\nboard\ns . .\n. . .\ns . .\n. . .\n");
    for (int y = 0; y < 4; ++y)
        cell(0, y).setObject(nullptr);
    auto refill = make<LogicOperationAddNewObjects>(board());
    EXPECT_EQ(board().run(*refill), LogicOperationResult::SUCCESS);
    ASSERT_EQ(refill->getAdded().getAll().size(), 4u);
    // The count alone could hide a piece that was recorded but replaced, so each piece that now
    // stands in the column must be among those added.
    for (int y = 0; y < 4; ++y)
        EXPECT_TRUE(refill->getAdded().exists(at(0, y)));
    EXPECT_EQ(board().run(*refill), LogicOperationResult::NONE);
}

// Each case puts a row of three chips of color 3 on top of an obstacle at (1, 1) and lets the
// match go off. Layered obstacles lose one level, a jelly only goes with its own color, and a
// cookie turns into a chip of the matched color.
TEST_F(RulesTest, ObstaclesReactToAMatchBesideThem)
{
    struct Case {
        Ref<GameObject> obstacle;
        // 0 when nothing is left.
        int type;
        // Also 0 when nothing is left, so that one comparison serves both outcomes.
        int state;
    };
    // The board is started once for all cases. The stones around wear down from case to case,
    // which is why only (0, 0) and (1, 1) are checked.
    startBoard({});
    const Case cases[] = {
        {make<GameObjectStone>(3), Type::STONE, 2},
        {make<GameObjectStone>(1), 0, 0},
        {make<GameObjectLock>(2), Type::LOCK, 1},
        {make<GameObjectLock>(1), 0, 0},
        {make<GameObjectPuzzle>(), 0, 0},
        {make<GameObjectJelly>(3), 0, 0},
        {make<GameObjectJelly>(5), Type::JELLY, 0},
        {make<GameObjectCaramelMarshmellow>(), Type::FOG, 0},
        {make<GameObjectFog>(), 0, 0},
        {make<GameObjectSugarCookie>(), 3, 0},
        {make<GameObjectSunMoon>(), Type::SUN_MOON, 1},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.obstacle->getType());
        // The last wave emptied these cells, so the match has to be laid again for each case.
        for (int x = 0; x < 3; ++x)
            put(x, 0, make<GameColorObject>(3));
        put(1, 1, each.obstacle);
        wave();
        // Shows that the match really happened; without it, an obstacle that stays as it was would
        // prove nothing.
        EXPECT_EQ(cell(0, 0).getObject(), nullptr);
        const GameObject* left = cell(1, 1).getObject();
        EXPECT_EQ(left ? left->getType() : 0, each.type);
        EXPECT_EQ(left ? left->getState() : 0, each.state);
    }
}

// A cover is used up in place of the piece under it. The first board has a cage inside the match
// and a chain below it, the second only the chain, and the third a display case.
TEST_F(RulesTest, CoversTakeTheHit)
{
    startBoard({{3, 3, 3}, {0, 5}});
    cover(1, 0, make<GameTopObjectCage>());
    cover(1, 1, make<GameTopObjectChain>());
    wave();
    EXPECT_EQ(cell(0, 0).getObject(), nullptr);
    EXPECT_EQ(at(1, 0).getType(), 3);
    EXPECT_EQ(cell(1, 0).getTopObject(), nullptr);
    // A caged piece is no part of the match any more, so its neighbours are not touched.
    EXPECT_NE(cell(1, 1).getTopObject(), nullptr);

    startBoard({{3, 3, 3}, {0, 5}});
    cover(1, 1, make<GameTopObjectChain>());
    wave();
    // The chain is gone but the chip of color 5 stays, since the match beside it only reached the
    // cover.
    EXPECT_EQ(at(1, 1).getType(), 5);
    EXPECT_EQ(cell(1, 1).getTopObject(), nullptr);

    // Display cases only show what they hold.
    startBoard({{3, 3, 3}});
    cover(1, 0, make<GameTopObjectDisplayCase>());
    wave();
    EXPECT_EQ(cell(1, 0).getObject(), nullptr);
    EXPECT_NE(cell(1, 0).getTopObject(), nullptr);
}

// The potion of color 3 lies below the middle of a match, and the box of color 5 below a chip that
// is in no match. Both take the chip above them in the same wave.
TEST_F(RulesTest, PotionsAndBoxesTakeTheChipAboveThem)
{
    startBoard({{3, 3, 3, 0, 5}});
    put(1, 1, make<GameObjectPotion>(3));
    put(4, 1, make<GameObjectBox>(5));
    // The Ref keeps the chip alive after it has left the board, so its address can still be looked
    // for among the destroyed pieces.
    Ref<GameObject> drunk(&at(1, 0));
    Ref<LogicOperationDestroy> step = wave();
    EXPECT_EQ(at(1, 1).getState(), 1);
    // The match holds it as well, but it counts once.
    EXPECT_EQ(std::ranges::count(step->getDestroyed(), drunk.get(), &ObjectDestroyInfo::getGameObject), 1);
    EXPECT_EQ(cell(4, 0).getObject(), nullptr);
    // The box has become a line bomb in its own place, while the cell above it is empty.
    EXPECT_TRUE(Type::isLineBomb(at(4, 1).getType()));
}

// A cage over an empty cell could never be opened.
TEST_F(RulesTest, PotionsAndBoxesLeaveWhatACageHolds)
{
    startBoard({{3, 5}});
    put(0, 1, make<GameObjectPotion>(3));
    put(1, 1, make<GameObjectBox>(5));
    for (int x : {0, 1})
        cover(x, 0, make<GameTopObjectCage>());
    // Each caged chip has the color that the potion or box below it wants, so only the cages can
    // be the reason that nothing is destroyed.
    EXPECT_TRUE(wave()->getDestroyed().empty());
    EXPECT_EQ(at(0, 0).getType(), 3);
    EXPECT_EQ(at(1, 0).getType(), 5);
}

// The pie loses its three colors before it is put on the board. The wave finds no match there, but
// has to notice the empty pie and set it off.
TEST_F(RulesTest, AnEmptiedPieGoesOffWithoutLosingMore)
{
    startBoard({});
    Ref<GameObjectColorPie3> pie = make<GameObjectColorPie3>(123);
    // The digits of 123 are the colors of the pie, so each of these calls finds its color and
    // returns true.
    for (int color : {1, 2, 3})
        EXPECT_TRUE(pie->onColorActivate(color));
    put(4, 4, pie);
    Ref<LogicOperationDestroy> step = wave();
    EXPECT_EQ(cell(4, 4).getObject(), nullptr);
    EXPECT_TRUE(step->getChanged().empty());
    // Every stone around it loses a level.
    EXPECT_EQ(at(4, 1).getState(), 5);
    // The pie is at y 4, so the stone three cells above it goes from 6 to 5, and the one four
    // cells above stays at 6.
    EXPECT_EQ(at(4, 0).getState(), 6);
}

// The boost runs as an ordinary wave on the combination that CombinationBuilder makes for one
// position. Each piece loses one color: the large pie has 5 left, the small one 2, and the dual
// chip of 2 and 3 keeps only the 3.
TEST_F(RulesTest, ABoostTakesAwayOneColor)
{
    startBoard({});
    Ref<GameObjectColorPie> pie = make<GameObjectColorPie>(Type::COLOR_PIE_6);
    Ref<GameObjectColorPie3> pie3 = make<GameObjectColorPie3>(123);
    Ref<GameDualColorObject> dual = make<GameDualColorObject>(23);
    put(0, 0, pie);
    put(4, 4, pie3);
    put(8, 0, dual);
    // The boost finds its target by position, so the piece has to be on the board already.
    auto boost = [this](const GameObject& piece) {
        waveOf(CombinationBuilder::getBoostOneObjectRemove(matrix(), *piece.getPosition()));
    };
    for (const GameObject* piece : std::initializer_list<GameObject*>{pie.get(), pie3.get(), dual.get()})
        boost(*piece);
    EXPECT_EQ(pie->getColors().size(), 5u);
    EXPECT_EQ(pie3->getColors().size(), 2u);
    // The color that is taken becomes 0, and the other one doesn't move up into its place.
    EXPECT_EQ(dual->getColor1(), 0);
    EXPECT_EQ(dual->getColor2(), 3);

    // The last one sets it off.
    boost(*pie3);
    EXPECT_EQ(at(4, 1).getState(), 6);
    boost(*pie3);
    EXPECT_EQ(at(4, 1).getState(), 5);
    EXPECT_EQ(cell(4, 4).getObject(), nullptr);
}

// A small bomb standing on the board is set off by the wave without any match. It must clear its
// row a single time, which the plate and the stones count.
TEST_F(RulesTest, ASmallBombFiresOnce)
{
    startBoard({});
    put(4, 4, make<GameObjectColorBombRowMini>(3));
    // Two of its cells lie in the row.
    Ref<GameObject> plate = make<GameObjectPlateWithChoco>(8);
    put(7, 4, plate);
    // One plate fills four cells: the same object is moved into the other three, so a hit on any
    // of them lowers the one state.
    for (auto [x, y] : {std::pair(8, 4), {7, 5}, {8, 5}})
        cell(x, y).moveObject(plate);
    wave();
    // The row crosses the plate at (7, 4) and (8, 4), which takes 2 from 8. A second firing would
    // take more.
    EXPECT_EQ(plate->getState(), 8 - 2);
    EXPECT_EQ(cell(4, 4).getObject(), nullptr);
    EXPECT_EQ(at(3, 4).getState(), 5);
    // Stones in the row lose a level, but a stone above the bomb doesn't, so the blast doesn't
    // count as a match beside it.
    EXPECT_EQ(at(4, 3).getState(), 6);
}

// Two combinations hold the same two pieces, one of them a cracked chip. Each piece is destroyed
// once, which makes two and not four. The second combination must not destroy the whole chip that
// the cracked one leaves.
TEST_F(RulesTest, APieceInTwoCombinationsGoesOnce)
{
    startBoard({{3, 4}});
    static_cast<GameColorObject&>(at(1, 0)).setBroken(true);
    const GameObjects both = {Ref(&at(0, 0)), Ref(&at(1, 0))};
    auto hit = [&both] { return make<Combination>(both, both[0], CombinationType::UNKNOWN); };
    EXPECT_EQ(waveOf({hit(), hit()})->getDestroyed().size(), 2u);
    // What the cracked chip left is another piece.
    EXPECT_EQ(at(1, 0).getType(), 4);
}

// The cookie takes its color from the match beside it, but a bomb of color 0 has none to give. The
// cookie must still end up as a common chip.
TEST_F(RulesTest, ACookieTakesAColorThatAChipCanHave)
{
    startBoard({});
    put(0, 0, make<GameObjectColorBombRow>(0));
    put(0, 1, make<GameObjectSugarCookie>());
    const GameObjects bomb = {Ref(&at(0, 0))};
    waveOf({make<Combination>(bomb, bomb[0], CombinationType::MATCH3)});
    EXPECT_TRUE(Type::isCommon(at(0, 1).getType()));
}

// The bucket and the generator are both hit by the match above them, but have nothing to hand out.
TEST_F(RulesTest, BucketsAndGeneratorsWithoutAKindGiveNothing)
{
    startBoard({{3, 3, 3, 4}, {0, 0, 5}});
    // This is a reference to the factory's own queue. Its one entry would be used up if either of
    // them asked for a new object, so a size of 1 at the end shows that neither did.
    Level::SpawnQueue& queue = board().getObjectsFactory().getSpawnQueue();
    queue = {Ref(Game::getStaticData()->getLevelObjects()->getById(5))};
    put(0, 1, make<GameObjectBucket>(1));
    put(1, 1, make<GameObjectGenerator>(nullptr, nullptr));
    at(1, 1).setState(2);
    Ref<LogicOperationDestroy> step = wave();
    // Only the three matched chips: neither the bucket nor the generator is destroyed, and the
    // chip at (3, 0) isn't turned into something else.
    EXPECT_EQ(step->getDestroyed().size(), 3u);
    EXPECT_TRUE(step->getAddedObjects().isEmpty());
    EXPECT_EQ(at(3, 0).getType(), 4);
    EXPECT_EQ(queue.size(), 1u);
}

// The spinners at (0, 0) and (1, 1) overlap, so a piece in the shared cell is moved by both within
// one run.
TEST_F(RulesTest, SpinnersThatShareACellLoseNoPiece)
{
    startText("R = spinner + any\n\nboard\nR . . .\n. R . .\n. . . .\n. . . .\n");
    std::set<GameObject*> before, after;
    auto collect = [this](std::set<GameObject*>& pieces) {
        for (int x = 0; x < 4; ++x)
            for (int y = 0; y < 4; ++y)
                pieces.insert(&at(x, y));
    };
    collect(before);
    const GameObject* first = &at(0, 0);
    Ref<LogicOperationUpdateSpinners> step = make<LogicOperationUpdateSpinners>(board());
    EXPECT_EQ(board().run(*step), LogicOperationResult::SUCCESS);
    // A spinner turns clockwise: the piece from the upper left corner is now to the right of it.
    EXPECT_EQ(&at(1, 0), first);
    collect(after);
    // If one spinner overwrote what the other had moved, a piece would be missing here or would
    // stand in two cells, and the set would shrink.
    EXPECT_EQ(before, after);
}

// The generator at (0, 0) chains the three cells to its right. The display case at (2, 0) counts
// as one of them but keeps its own cover, so the chains end up at x 1 and 3.
TEST_F(RulesTest, ChainsLeaveDisplayCasesInPlace)
{
    // The one in the last row has no direction.
    startText("z = chain_line value=23\ny = chain_line value=92\nc = any + case\n\n"
              "board\nz . c . .\n. . . . .\n. . y . .\n");
    Ref<LogicOperationUpdateChainGenerators> step = make<LogicOperationUpdateChainGenerators>(board());
    EXPECT_EQ(board().run(*step), LogicOperationResult::NONE);
    // Nothing is due on the first run; the generators need these four finished turns first.
    for (int turn = 0; turn < 4; ++turn)
        step->onTurnFinish();
    EXPECT_EQ(board().run(*step), LogicOperationResult::SUCCESS);
    const int tops[] = {Type::TOP_OBJECT_CHAIN, Type::DISPLAY_CASE, Type::TOP_OBJECT_CHAIN};
    for (int x = 1; x <= 3; ++x)
        EXPECT_EQ(cell(x, 0).getTopObject()->getType(), tops[x - 1]);
    EXPECT_EQ(cell(4, 0).getTopObject(), nullptr);
    // A generator without a direction still gets its entry, but with no cells in it.
    EXPECT_EQ(step->getAddedObjects().back().cells.size(), 0u);
}

// In the corner two of the four neighbors don't exist. The pot chains the chips to the right and
// below, and leaves the diagonal one alone.
TEST_F(RulesTest, AWornOutChainPotInACornerChainsWhatIsThere)
{
    startBoard({{0, 3}, {4, 5}});
    auto pot = make<GameObjectChainGenerator>(nullptr);
    put(0, 0, pot);
    pot->setState(0);
    Ref<LogicOperationUpdateChainGenerators> step = make<LogicOperationUpdateChainGenerators>(board());
    // The pot has to be handed to the step, which then chains its neighbors in the run that
    // follows.
    step->addChainGenerator(*pot);
    EXPECT_EQ(board().run(*step), LogicOperationResult::SUCCESS);
    EXPECT_TRUE(cell(1, 0).getTopObject());
    EXPECT_TRUE(cell(0, 1).getTopObject());
    EXPECT_FALSE(cell(1, 1).getTopObject());
}

// Otherwise the turn would never end.
TEST_F(RulesTest, ADisplayCaseWithoutAKnownRefillStaysEmpty)
{
    startText("c = bare + case makes=987654\n\nboard\nc . . .\n. . . .\n. . . .\n");
    cell(0, 0).setObject(nullptr);
    Ref<LogicOperationUpdateDisplayCases> step = make<LogicOperationUpdateDisplayCases>(board());
    // NONE is what lets the turn go on: a step that reported success without filling the cell
    // would be run again and again.
    EXPECT_EQ(board().run(*step), LogicOperationResult::NONE);
    EXPECT_EQ(cell(0, 0).getObject(), nullptr);
}

// The fog at (0, 1) takes the chip above it together with its cage. The chip at (1, 0) is then
// beside the new fog, but is left alone by the second run, since the same step has already eaten
// in this turn.
TEST_F(RulesTest, MilkEatsOnePieceInATurn)
{
    startBoard({{1, 2}});
    put(0, 1, make<GameObjectFog>());
    cover(0, 0, make<GameTopObjectCage>());
    Ref<LogicOperationUpdateMilk> step = make<LogicOperationUpdateMilk>(board());
    EXPECT_EQ(board().run(*step), LogicOperationResult::SUCCESS);
    EXPECT_EQ(at(0, 0).getType(), Type::FOG);
    EXPECT_EQ(cell(0, 0).getTopObject(), nullptr);
    EXPECT_EQ(board().run(*step), LogicOperationResult::NONE);
    EXPECT_EQ(at(1, 0).getType(), 2);
}

}
}

/*
 * Builds levels from short texts or stored records with a seeded random generator and checks the
 * boards they begin with: colors, hidden targets, belts, large pieces and limits. The fixture's
 * generate replaces the level of the test, and the tests then read the board through typeAt, belts
 * and the matrix. Where chance decides, a test goes through several seeds and checks what must
 * hold for each. A few go on to make moves, draw from the object factory or end the game.
 */
#include "game/gameObjects/GameDualColorObject.h"
#include "game/gameObjects/GameFindObject.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectColorPie3.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameObjectType.h"
#include "global/logs/GlobalSettings.h"
#include "platform/display/Stage.h"
#include "tests/board/BoardTest.h"

#include <gmock/gmock.h>

#include <set>

namespace quenbrook {
namespace {

using testing::AllOf;
using testing::Each;
using testing::ElementsAre;
using testing::Ge;
using testing::HasSubstr;
using testing::Le;
using Type = GameObjectType;

// Boards as a level begins, before anything falls.
class GenerationTest : public BoardTest {
protected:
    // Starts afresh so that calls don't depend on each other. The old level is disposed before the
    // new one goes on the same stage, the log is emptied so that a message found later comes from
    // this call, and the seed is set right before the level is built, so the same record and seed
    // give the same board.
    void generate(Ref<Level> record, uint64_t seed = 1)
    {
        if (level)
            level->dispose();
        GlobalSettings::log->clear();
        Random::general() = Random(seed);
        level = make<PlayedLevel>(std::move(record), *Game::getStage());
    }
    void generate(const std::string& text, uint64_t seed = 1) { generate(readText(text), seed); }

    // Gives 0 for an empty cell, which at can't be asked about since it returns a reference.
    int typeAt(int x, int y) { return matrix().getObject(x, y) ? at(x, y).getType() : 0; }
    std::vector<std::string> belts();
};

// Each as the places of its cells.
std::vector<std::string> GenerationTest::belts()
{
    std::vector<std::string> result;
    // Keeps the order in which a belt holds its cells, so the strings check the direction and the
    // first cell too, not just which cells belong together.
    for (const Ref<GameBelt>& belt : matrix().getAllBelts()) {
        std::string& places = result.emplace_back();
        for (const Ref<GameCell>& cell : belt->getCells())
            places += cell->getPosition().toString();
    }
    return result;
}

TEST_F(GenerationTest, BoardsOfLevelsBeginWithAMoveAndWithoutAMatch)
{
    for (const auto& [id, record] : levels()) {
        SCOPED_TRACE(id);
        generate(Level::ofServer(record));
        EXPECT_TRUE(matrix().findCombinations(nullptr, true).empty());
        EXPECT_TRUE(matrix().findCandidate());
    }
}

// Cells with the same index get one color. With two colors in the level, the indexes 1 and 2 take
// one each, in either order, so the test checks their sum; index 3 has to repeat one of them.
TEST_F(GenerationTest, CellsOfAnIndexShareAColorOfTheLevel)
{
    std::set<int> first;
    for (uint64_t seed = 1; seed <= 20; ++seed) {
        generate("colors red blue\na = any index=1\nb = any index=2\nc = any index=3\n\n"
                 "board\na b a b c\nb a b a c\n",
                 seed);
        const int a = typeAt(0, 0);
        const int b = typeAt(1, 0);
        const int c = typeAt(4, 0);
        EXPECT_EQ(a + b, Type::COLOR_RED + Type::COLOR_BLUE);
        EXPECT_TRUE(c == a || c == b);
        // The letters form a checkerboard: at (1, 1) the sum is 2, even, and the text has an a
        // there.
        for (int x = 0; x < 4; ++x)
            for (int y = 0; y < 2; ++y)
                EXPECT_EQ(typeAt(x, y), (x + y) % 2 == 0 ? a : b);
        EXPECT_EQ(typeAt(4, 1), c);
        // Collects the color of index 1 over the seeds. Both colors must turn up, or the indexes
        // would be tied to fixed colors.
        first.insert(a);
    }
    EXPECT_EQ(first.size(), 2u) << "the same for every player";
}

TEST_F(GenerationTest, HiddenTargetsLieApartWhereTheyFit)
{
    struct Case {
        const char* text;
        size_t count;
    };
    // F marks where the top left corner may lie, and the two digits are width and height. In the
    // second case the three squares overlap, so none is placed rather than one. In the third a
    // width of 2 leads off the board. In the fifth the large one covers two places of the small
    // ones and would give 1 + 8 = 9, so all ten have to be small.
    const Case cases[] = {
        {"targets 2006:2\nF = any + find 22\n\nboard\nF F .\n. F .\n. . .\nF . .\n. . .\n", 2},
        {"targets 2006:3\nF = any + find 22\n\nboard\nF F . .\n. F . .\n. . . .\n", 0},
        {"targets 2006:1\nF = any + find 21\n\nboard\n. . F\n. . F\n. . F\n", 0},
        {"targets 2006:2\nF = any + find 10\n\nboard\n. . F\n. . .\n. . .\n", 0},
        // The large one would take the place of two.
        {"targets 2006:10\nL = any + find 32\nF = any + find 11\n\n"
         "board\nL F F . .\n. . . F F\nF F F F F\nF . . . .\n",
         10},
        {"F = any + find 11\n\nboard\nF F F\n. . .\n. . .\n", 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.text);
        std::set<std::pair<int, int>> covered;
        generate(each.text);
        const GameObjects& hidden = matrix().getAllFindObjects();
        EXPECT_EQ(hidden.size(), each.count);
        for (const Ref<GameObject>& object : hidden) {
            const auto& rectangle = static_cast<GameFindObject&>(*object);
            const Position& corner = *object->getPosition();
            // Walks over the whole rectangle from its corner. The insertion fails on a cell that
            // another target already covers, which is how an overlap shows.
            for (int x = 0; x < rectangle.getCellWidth(); ++x)
                for (int y = 0; y < rectangle.getCellHeight(); ++y)
                    EXPECT_TRUE(covered.insert({corner.getGameX() + x, corner.getGameY() + y}).second);
        }
    }
    // Built again because the log now belongs to the last case of the loop.
    generate(cases[1].text);
    EXPECT_THAT(*GlobalSettings::log, HasSubstr("Can't find all places for all targets"));
}

TEST_F(GenerationTest, BeltsFollowTheirCellsAndJumps)
{
    // A ring, a pair, and a line that goes on elsewhere.
    generate("r = any + belt r\nl = any + belt l\nA = any + belt dr\nB = any + belt ld\nC = any + belt ul\n"
             "D = any + belt ru\nbelt_jump 4 0 3 2\n\nboard\nA B . r r\nD C . . .\nr l . r r\n");
    // The jump ties the end of the upper line at (4, 0) to the start of the lower one at (3, 2),
    // so the two make a single belt of four cells.
    EXPECT_THAT(belts(), ElementsAre("(0, 0)(1, 0)(1, 1)(0, 1)", "(0, 2)(1, 2)", "(3, 0)(4, 0)(3, 2)(4, 2)"));
    // The last cell of an open line leads back to its first one, as in a ring.
    EXPECT_EQ(matrix().getAllBelts()[2]->getToCell(*matrix().getCell(4, 2)), matrix().getCell(3, 0));
}

TEST_F(GenerationTest, LargePiecesStandInAllTheirCellsAndCountOnce)
{
    generate("P = plate\nB = bucket makes=hat\nd = bar value=12\nr = bar value=21\n\n"
             "board\nP . B . d\n. . . . .\nr . . . .\n");
    // The letters show which piece should fill a cell: a plate and a bucket take two by two, the
    // bar with 12 goes down and the one with 21 goes right. A dot stands for a common chip.
    const std::vector<std::string> expected = {"PPBBd", "PPBBd", "rr..."};
    const std::map<char, int> types = {{'P', Type::BROWNIE_PLATE_MASTER},
                                       {'B', Type::BUCKET_MASTER},
                                       {'d', Type::BROWNIE_PLATE_RECT_MASTER},
                                       {'r', Type::BROWNIE_PLATE_RECT_MASTER}};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 5; ++x) {
            auto type = types.find(expected[static_cast<size_t>(y)][static_cast<size_t>(x)]);
            if (type == types.end())
                EXPECT_TRUE(Type::isCommon(typeAt(x, y)));
            else
                EXPECT_EQ(typeAt(x, y), type->second);
        }
    // The plate stands in four cells and counts as 1, and the two bars make 2.
    EXPECT_EQ(matrix().getObjectsCountById(Type::BROWNIE_PLATE_MASTER), 1);
    EXPECT_EQ(matrix().getObjectsCountById(Type::BROWNIE_PLATE_RECT_MASTER), 2);
    LevelObjectGroup* poured = static_cast<GameObjectBucket&>(at(2, 0)).getAvailableGroup();
    ASSERT_TRUE(poured);
    EXPECT_EQ(poured->getObjects()[0]->getId(), Type::HAT);
}

// The pieces at the right and bottom edges reach past the board and stand in just the cells that
// exist, so the plate at (0, 5) still fills (1, 5). Portals whose numbers have no partner and a
// belt with an unknown direction leave nothing behind.
TEST_F(GenerationTest, WhatLeadsOffTheBoardIsLeftOut)
{
    startText(
        "P = plate\nB = bucket\nd = bar value=12\nr = bar value=21\ns = any + spinner\n"
        "b = any + belt r\nq = any + belt sideways\ni = any + portal in 1\no = any + portal out 2\n"
        "w = any + walls trbl\nbelt_jump 6 0 20 -1\n\n"
        "board\n. . . . . . b\n. . . . . . P\n. . . . . . .\nw i . o q . r\n. . . . . . w\nP . d . B . s\n");
    EXPECT_EQ(typeAt(1, 5), Type::BROWNIE_PLATE_MASTER);
    EXPECT_EQ(typeAt(6, 2), Type::BROWNIE_PLATE_MASTER);
    EXPECT_FALSE(matrix().getCell(4, 3)->getCellObject()) << "a belt without a direction";
    EXPECT_TRUE(matrix().getPortals().empty());
    // Plays up to five moves to see that the board works with what was left out. It ends early if
    // the level no longer waits for a move.
    for (int turn = 0; turn < 5 && level->isWaiting(); ++turn) {
        std::optional<CombinationCandidate> move = matrix().findCandidate();
        ASSERT_TRUE(move);
        swap(*move->getObject1(), *move->getObject2());
        rest();
    }
}

TEST_F(GenerationTest, MonstersAndDropDownsBeginInLimitedNumber)
{
    for (uint64_t seed = 1; seed <= 5; ++seed) {
        // The text offers six places for monsters and four for drop downs, more than may be used.
        // Row 0 has to be full all the same, so a place that isn't chosen gets another piece.
        generate("monsters 2 5 0\ndrop_downs 1 3 0\nm = monster\nd = drop_down\n\n"
                 "board\nm m m d d d d\n. . . . . . .\n. . . . . . .\nm m m . . . .\n",
                 seed);
        EXPECT_THAT(matrix().getAllMonsters().size(), AllOf(Ge(1u), Le(2u)));
        EXPECT_THAT(matrix().getAllDropDownObjects().size(), AllOf(Ge(1u), Le(3u)));
        for (int x = 0; x < 7; ++x)
            EXPECT_NE(typeAt(x, 0), 0);
    }
}

TEST_F(GenerationTest, ColorsLeftOpenComeFromTheLevelAndDiffer)
{
    for (uint64_t seed = 1; seed <= 10; ++seed) {
        // A 0 leaves a color open, and any other number is kept in its place.
        generate("colors green red blue\na = two_colors color=0:0\nb = two_colors color=3:0\n"
                 "c = pie3 color=0:0:0\nd = pie3 color=3:0:5\n\nboard\na b c d\n. . . .\n. . . .\n",
                 seed);
        for (int x : {0, 1}) {
            const auto& piece = static_cast<GameDualColorObject&>(at(x, 0));
            EXPECT_NE(piece.getColor1(), piece.getColor2());
            EXPECT_THAT((std::vector{piece.getColor1(), piece.getColor2()}), Each(testing::AnyOf(1, 3, 5)));
        }
        EXPECT_EQ(static_cast<GameDualColorObject&>(at(1, 0)).getColor1(), 3);
        // Three open colors and three colors in the level: each must appear once, in whatever
        // order.
        EXPECT_THAT(static_cast<GameObjectColorPie3&>(at(2, 0)).getColors(),
                    testing::UnorderedElementsAre(1, 3, 5));
        // The later 5 isn't known yet when the middle one is drawn.
        EXPECT_THAT(static_cast<GameObjectColorPie3&>(at(3, 0)).getColors(),
                    ElementsAre(3, testing::AnyOf(1, 5), 5));
    }
}

TEST_F(GenerationTest, TheQueueOfALevelServesOneGame)
{
    // Both games are built from this one record. If drawing took entries out of the record itself,
    // the second game would find its queue empty.
    Ref<Level> record = readText("queue hat.red:0 stone:2\n\nboard\n. . .\n. . .\n. . .\n");
    for (int game = 0; game < 2; ++game) {
        generate(record);
        GameObjectFactory& factory = board().getObjectsFactory();
        EXPECT_EQ(factory.of(nullptr, std::nullopt)->getType(), Type::HAT);
        EXPECT_EQ(factory.of(nullptr, std::nullopt)->getType(), Type::STONE);
        // With the queue used up and no level object passed in, the factory returns null.
        EXPECT_FALSE(factory.of(nullptr, std::nullopt));
    }
}

TEST_F(GenerationTest, AfterTheEndChipsOfAllColorsComeIn)
{
    generate("colors green red blue\n\nboard\n. . . .\n. . . .\n. . . .\n. . . .\n");
    // Draws a hundred chips and keeps the different types, enough to see all the colors on offer.
    // The set is sorted, so they can be listed in order below.
    auto colors = [this] {
        std::set<int> seen;
        LevelObject* any = level->getLevel()->getAvailableObjects();
        for (int i = 0; i < 100; ++i)
            seen.insert(board().getObjectsFactory().of(nullptr, std::nullopt, any)->getType());
        return seen;
    };
    EXPECT_THAT(colors(), ElementsAre(1, 3, 5));
    level->onLose(true, false);
    EXPECT_THAT(colors(), ElementsAre(1, 2, 3, 4, 5, 6));
}

}
}

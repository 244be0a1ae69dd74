/*
 * Checks the mechanics that change a board between moves, first one at a time and then together in
 * a real turn. A test starts a level from text, which gives the cells their kinds, then overwrites
 * the pieces with fill and compares the outcome with picture, which writes the board in the same
 * signs. Steps that act after some turns are made to see those turns end before they run. The last
 * tests go through the whole cascade or the animations, where time has to be played.
 */
#include "game/canvas/GameFieldUpdateChainGenerators.h"
#include "game/canvas/GameFieldUpdateColorChangers.h"
#include "game/canvas/GameFieldUpdateMilk.h"
#include "game/gameObjects/GameObjectCageGenerator.h"
#include "game/gameObjects/GameObjectChainGenerator.h"
#include "game/gameObjects/GameObjectChainLineGenerator.h"
#include "game/gameObjects/GameObjectColorMonster.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectFogGenerator.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/gameObjects/GameTopObjectChain.h"
#include "game/gameObjects/GameTopObjectDisplayCase.h"
#include "game/logic/LogicOperationUpdateBelt.h"
#include "game/logic/LogicOperationUpdateCageGenerators.h"
#include "game/logic/LogicOperationUpdateChainGenerators.h"
#include "game/logic/LogicOperationUpdateColorChangers.h"
#include "game/logic/LogicOperationUpdateDisplayCases.h"
#include "game/logic/LogicOperationUpdateMilk.h"
#include "game/logic/LogicOperationUpdateObjectBreakers.h"
#include "game/logic/LogicOperationUpdatePieceSwapper.h"
#include "game/logic/LogicOperationUpdateRabbits.h"
#include "game/logic/LogicOperationUpdateSpinners.h"
#include "tests/board/BoardTest.h"

#include <sstream>

namespace quenbrook {
namespace {

using Type = GameObjectType;

// What each mechanic of a turn does with a board. Boards are written with a sign a piece: 1 to 6 chips, #
// stone, ~ milk, p its pot, g a cage pot, > a line of three chains to the right, ? one without a
// direction, m red monster, _ none; behind it its cover, c cage, = chain, o
// display case, or ! for a cracked chip.
class MechanicsTest : public BoardTest {
protected:
    // Lines are rows from the top and cells are parted by spaces, so the text must not be larger
    // than the level's board. Cells beyond the text keep what they had.
    void fill(const std::string& pieces)
    {
        std::istringstream rows(pieces);
        int y = 0;
        for (std::string row; std::getline(rows, row); ++y) {
            std::istringstream cells(row);
            int x = 0;
            for (std::string cell; cells >> cell; ++x)
                fillCell(x, y, cell);
        }
    }

    // The reverse of fill, with one space between cells and a line break after each row. Expected
    // boards must be spaced in exactly this way, as the texts are compared whole.
    std::string picture()
    {
        std::string text;
        for (int y = 0; y < matrix().getHeight(); ++y)
            for (int x = 0; x < matrix().getWidth(); ++x)
                text += signOf(*matrix().getCell(x, y)) + (x + 1 < matrix().getWidth() ? ' ' : '\n');
        return text;
    }

private:
    static Ref<GameObject> pieceOf(char sign)
    {
        switch (sign) {
        case '_':
            return nullptr;
        case '#':
            return make<GameObjectStone>(6);
        case '~':
            return make<GameObjectFog>();
        case 'p':
            return make<GameObjectFogGenerator>();
        case 'g':
            return make<GameObjectCageGenerator>();
        case '>':
            return make<GameObjectChainLineGenerator>(23);
        case '?':
            return make<GameObjectChainLineGenerator>(93);
        case 'm':
            return make<GameObjectColorMonster>(Type::COLOR_RED);
        // Other signs are taken for digits: '4' gives a chip of type 4, which signOf writes as '4'
        // again.
        default:
            return make<GameColorObject>(sign - '0');
        }
    }

    // Whatever is neither a cage nor a chain becomes a display case. The sign ! is thus for
    // expected boards only; fill would read "1!" as a chip in a display case.
    static Ref<GameTopObject> coverOf(char sign)
    {
        if (sign == 'c')
            return make<GameTopObjectCage>();
        if (sign == '=')
            return make<GameTopObjectChain>();
        return make<GameTopObjectDisplayCase>();
    }

    void fillCell(int x, int y, const std::string& signs)
    {
        GameCell& cell = *matrix().getCell(x, y);
        // The level has already put its own pieces here when it started. Both layers are emptied
        // first, so that "_" leaves a real hole and a sign without a cover leaves none behind.
        cell.setObject(nullptr);
        cell.setTopObject(nullptr);
        if (Ref<GameObject> piece = pieceOf(signs[0]))
            put(x, y, piece);
        if (signs.size() > 1)
            cover(x, y, coverOf(signs[1]));
    }

    static std::string signOf(const GameCell& cell)
    {
        static const std::map<int, char> SIGNS = {{Type::STONE, '#'},
                                                  {Type::FOG, '~'},
                                                  {Type::MILK_GENERATOR, 'p'},
                                                  {Type::CAGE_GENERATOR, 'g'},
                                                  {Type::RABBIT, 'm'},
                                                  {Type::CAGE, 'c'},
                                                  {Type::TOP_OBJECT_CHAIN, '='},
                                                  {Type::DISPLAY_CASE, 'o'}};
        auto sign = [](const GameObject* piece) {
            if (!piece)
                return '_';
            auto found = SIGNS.find(piece->getType());
            // A line has one type whether it has a direction or not, so its state tells the two
            // signs apart.
            if (piece->getType() == Type::OBJECT_CHAIN_GENERATOR_LINE)
                return piece->getState() == 23 ? '>' : '?';
            // The cast keeps the lambda's return type at char; adding a number to '0' gives an
            // int, which would not agree with the other returns.
            return found == SIGNS.end() ? static_cast<char>('0' + piece->getType()) : found->second;
        };
        std::string signs(1, sign(cell.getObject()));
        if (cell.getTopObject())
            signs += sign(cell.getTopObject());
        if (auto* chip = dynamic_cast<GameColorObject*>(cell.getObject()); chip && chip->isBroken())
            signs += '!';
        return signs;
    }
};

// A new step that has seen so many turns end.
template <typename Step>
Ref<Step> runStep(GameFieldCanvas& board, int turns)
{
    // The turns end before the step runs, because steps with a countdown look at what they have
    // counted so far. The step itself is returned, since some tests need its result and others
    // hand it to an animation.
    Ref<Step> step = make<Step>(board);
    for (int turn = 0; turn < turns; ++turn)
        step->onTurnFinish();
    board.run(*step);
    return step;
}

// Gives runStep the plain signature that the table of cases stores as a function pointer.
template <typename Step>
LogicOperationResult act(GameFieldCanvas& board, int turns)
{
    return runStep<Step>(board, turns)->getResult();
}

LogicOperationResult moveMonsters(GameFieldCanvas& board, int turns)
{
    auto step = make<LogicOperationUpdateRabbits>(board);
    for (int turn = 0; turn < turns; ++turn) {
        // Monsters are also told of the player's try before each turn ends, which runStep doesn't
        // do; hence a function of their own.
        step->onTryMovedUp();
        step->onTurnFinish();
    }
    return board.run(*step);
}

// The number of turns is ignored; the parameter is there to fit the table.
LogicOperationResult refillCases(GameFieldCanvas& board, int)
{
    return board.run(*make<LogicOperationUpdateDisplayCases>(board));
}

LogicOperationResult changeColors(GameFieldCanvas& board, int turns)
{
    auto step = runStep<LogicOperationUpdateColorChangers>(board, turns);
    // Takes the finished step as its input, so it can only come second.
    GameFieldUpdateColorChangers(board).run(*step, {});
    return step->getResult();
}

TEST_F(MechanicsTest, ActOnTheirPieces)
{
    struct Case {
        const char* name;
        // Signs and cells of the level's text.
        std::string level;
        LogicOperationResult (*act)(GameFieldCanvas&, int turns);
        int turns;
        const char* before;
        const char* after;
    };
    const std::string belts = "r = any + belt r\nd = any + belt d\nl = any + belt l\nu = any + belt u\n";
    // Two rings of four cells, each turning right, down, left and up. In the first case 1 moves
    // right, 2 moves down into the hole, 5 moves up, and the hole itself moves on to the lower
    // left, where the display case has stayed. In the second ring the caged 4 holds back 3, 5 and
    // 6 too.
    const std::string ring = belts + "\nboard\nr d . r d\nu l . u l\n";
    // The jump leads from cell 2, 0 to cell 0, 0: of "1 2 3" the 3 comes back to the front and the
    // others move one to the right. The 4 lies beside the ribbon and stays.
    const std::string jump = belts + "belt_jump 2 0 0 0\n\nboard\nr r r .\n";
    // Cell 9, 9 doesn't exist on a board of four cells in one row, yet the outcome has to be the
    // same as with the jump to the start.
    const std::string jumpOff = belts + "belt_jump 2 0 9 9\n\nboard\nr r r .\n";
    // Read the case by columns. The first monster leaves and a 3 takes its cell; the second climbs
    // over the hole and changes places with the 1; the third is stopped by the cage above it. In
    // the fourth the monster slips out of its chain, which stays on the cell. In the fifth two
    // monsters both rise by one and the 2 drops below them. The last one is caged and stays.
    const char* climbers = "monsters 0 1 0\n\nboard\n. . . . . .\n. _ . . . .\n. . . . . .\n. . . . . .\n";
    // New monsters come in on the cell M at the lower right. Three ended turns bring one, two
    // don't, and neither do three when two monsters are on the board already, even caged ones.
    const char* spawning = "targets monster:9\nmonsters 0 2 3\nM = monster\n\nboard\n. . . .\n. . . M\n";
    const char* plain = "\nboard\n. . . . . .\n";

    // Some boards in numbers. The spinner at the top left turns "1 2" over "5 6" clockwise into "5
    // 1" over "6 2"; the one going back turns "3 4" over "1 2" into "4 2" over "3 1". The third
    // square holds a covered 3 and stays, and the last would reach past the edge. A line of three
    // reaches the 1, the caged 2 and the chained 3, so it adds one chain and the 4 is out of
    // reach. Covered cells count towards its length, while a stone ends it.
    const Case cases[] = {
        {"a ribbon turns as a ring, covers stay, and one caged piece stops its own ribbon", ring,
         act<LogicOperationUpdateBelt>, 0, "1 2 # 3 4c\n5o _ # 5 6\n", "5 1 # 3 4c\n_o 2 # 5 6\n"},
        {"a ribbon jumps back to its start", jump, act<LogicOperationUpdateBelt>, 0, "1 2 3 4\n",
         "3 1 2 4\n"},
        {"a jump that leads off the board", jumpOff, act<LogicOperationUpdateBelt>, 0, "1 2 3 4\n",
         "3 1 2 4\n"},
        {"spinners turn both ways, but not off the board and not a covered piece",
         "R = spinner + any\nL = spinner_back + any\n\nboard\nR . L . R .\n. . . . . R\n",
         act<LogicOperationUpdateSpinners>, 0, "1 2 3 4 5 6\n5 6 1 2 3o 4\n", "5 1 4 2 5 6\n6 2 3 1 3o 4\n"},
        {"pieces on swappers pass over a caged one",
         "s = swapper.red + any\nb = swapper.blue + any\n\nboard\ns s s b\n",
         act<LogicOperationUpdatePieceSwapper>, 0, "1 2c 3 4\n", "3 2c 1 4\n"},
        {"every coloured piece on a changer, covered or not", "c = changer + any\n\nboard\nc c c c c c c .\n",
         changeColors, 0, "1 2 3c 4 5 6 # 1\n", "5 4 6c 2 1 3 # 1\n"},
        {"monsters leave at the top, climb over holes and after each other, and caged ones stay", climbers,
         moveMonsters, 0, "m 1 1c 1 1 1\n2 _ m m= 2 mc\n4 m 4 4 m 4\n5 5 5 5 m 5\n",
         "3 m 1c m 1 1\n2 _ m 1= m mc\n4 1 4 4 m 4\n5 5 5 5 2 5\n"},
        {"a new monster takes the place of a piece, not of its cover", spawning, moveMonsters, 3,
         "1 2 3 4\n5 6 1 2o\n", "1 2 3 4\n5 6 1 mo\n"},
        {"no new monster before its time", spawning, moveMonsters, 2, "1 2 3 4\n5 6 1 2\n",
         "1 2 3 4\n5 6 1 2\n"},
        {"no new monster on a full board", spawning, moveMonsters, 3, "1 # 3 4\nmc mc 1 2\n",
         "1 # 3 4\nmc mc 1 2\n"},
        {"only empty display cases get a new piece", "c = bare + case makes=chip.red\n\nboard\nc . c .\n",
         refillCases, 0, "_o 1 2o 4\n", "3o 1 2o 4\n"},
        {"a pot feeds the milk that it touches", plain, act<LogicOperationUpdateMilk>, 2, "p ~ 1 # 2 ~\n",
         "p ~ ~ # 2 ~\n"},
        {"chips crack on breaker cells", "b = breaker_cell + any\n\nboard\nb b .\n",
         act<LogicOperationUpdateObjectBreakers>, 0, "1 # 2\n", "1! # 2\n"},
        {"a cage flies over caged pieces, but not over a hole", "\nboard\n. _ . . . .\n",
         act<LogicOperationUpdateCageGenerators>, 3, "1 _ # g 2c 3\n", "1 _ # g 2c 3c\n"},
        {"no cage before the third turn", plain, act<LogicOperationUpdateCageGenerators>, 2, "g 1 2 3 4 5\n",
         "g 1 2 3 4 5\n"},
        {"a line passes over what is covered and ends after its length", plain,
         act<LogicOperationUpdateChainGenerators>, 4, "> 1 2c 3= 4 5\n", "> 1= 2c 3= 4 5\n"},
        {"a line ends at a stone", plain, act<LogicOperationUpdateChainGenerators>, 4, "> 1 # 3 4 5\n",
         "> 1= # 3 4 5\n"},
        {"a line without a direction", plain, act<LogicOperationUpdateChainGenerators>, 4, "1 2 ? 3 4 5\n",
         "1 2 ? 3 4 5\n"},
        {"a cell chains its piece unless something covers it", "c = chain_cell + any\n\nboard\nc c c .\n",
         act<LogicOperationUpdateChainGenerators>, 0, "1 2c _ 3\n", "1= 2c _ 3\n"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        // A level for each case, so that no countdown or cover is carried over from the one
        // before.
        startText(each.level);
        fill(each.before);
        const LogicOperationResult result = each.act(board(), each.turns);
        EXPECT_EQ(picture(), each.after);
        // A step may report success only if it has changed the board, and must do so if it has.
        // The conversion to a string makes this a comparison of texts and not of pointers.
        EXPECT_EQ(result == LogicOperationResult::SUCCESS, std::string(each.before) != each.after);
    }
}

// Each starts the cascade anew; those behind it see what it has done, and it doesn't act again.
TEST_F(MechanicsTest, ActOnceInATurnInTheirOrder)
{
    // The mechanics share cells, so the expected board proves their order. The changer makes the 2
    // in the top row a 4, the spinner takes that 4 down to cell 1, 1 and the ribbon takes it on to
    // 2, 1. The spinner also brings the 6 to the swapper at 0, 1, which trades it for the 1 at 3,
    // 0. Acting twice or in another order, these three would leave other numbers.
    startText("R = spinner + any\nc = changer + any\ns = swapper.red + any\nb = breaker_cell + any\n"
              "r = any + belt r\nd = any + belt d\nl = any + belt l\nu = any + belt u\n\n"
              "board\nR c b s\ns r d .\n. u l .\n");
    ASSERT_TRUE(level->isWaiting());
    fill("1 2 3 1\n5 6 1 2\n3 4 5 4\n");
    // The board was changed by hand while the level was waiting, so the turn has to be opened
    // before the cascade starts.
    level->beginTurn();
    board().moveAndAddNewObjects();
    rest();
    EXPECT_EQ(picture(), "5 1 3! 6\n1 4 4 2\n3 5 1 4\n");
}

// A mechanic counts as done even so, and the turn must go on.
TEST_F(MechanicsTest, MayHaveNothingToMove)
{
    // The single swapper has no partner, and both cells of the ribbon are holes, which the row of
    // stones above keeps from being filled.
    startText("s = swapper.red + any\nr = any + belt r\nl = any + belt l\n\n"
              "board\ns . . .\n. . . .\n. . . .\nr l . .\n");
    ASSERT_TRUE(level->isWaiting());
    fill("1 2 1 1\n5 6 3 2\n# # # #\n_ _ 5 4\n");
    level->beginTurn();
    board().moveAndAddNewObjects();
    rest();
    EXPECT_EQ(picture(), "1 2 1 1\n5 6 3 2\n# # # #\n_ _ 5 4\n");
}

TEST_F(MechanicsTest, MonstersTellOfTheirLastRunOnly)
{
    startText("targets monster:9\nmonsters 0 3 0\nM = monster\n\nboard\n. . .\n. . .\n. M .\n");
    fill("m 1 1\n2 2 m\n3 3 3\n");
    auto step = make<LogicOperationUpdateRabbits>(board());
    board().run(*step);
    // In the first run the monster at the top left leaves, so the piece that replaces it is listed
    // as added. After the second run that piece still lies there but must be gone from the list,
    // which now holds the new monster at 1, 2.
    EXPECT_TRUE(step->getAdded().exists(at(0, 0)));
    board().run(*step);
    EXPECT_EQ(picture(), "3 1 m\n2 2 1\n3 m 3\n");
    EXPECT_FALSE(step->getAdded().exists(at(0, 0)));
    EXPECT_TRUE(step->getAdded().exists(at(1, 2)));
}

TEST_F(MechanicsTest, SpareThePlayerWhoFoughtThemThisTurn)
{
    // The three 3s in the top row are a match. It hits the cage on the first of them and the milk
    // below the second, which counts as fighting both. The other milk and the cage pot lie far
    // away at the right edge, each beside a chip that it could take.
    startBoard({{3, 3, 3}, {}, {4, 5, 4, 4}});
    cover(0, 0, make<GameTopObjectCage>());
    put(1, 1, make<GameObjectFog>());
    put(8, 8, make<GameObjectFog>());
    put(7, 8, make<GameColorObject>(1));
    put(8, 4, make<GameObjectCageGenerator>());
    put(8, 5, make<GameColorObject>(2));
    // Both are due.
    for (int turn = 0; turn < 3; ++turn)
        board().onTurnFinish();

    level->beginTurn();
    board().destroyObjects();
    rest();
    // The milk was due but skips this turn.
    EXPECT_EQ(at(7, 8).getType(), 1);
    auto hasCage = [&] { return matrix().getCell(8, 5)->getTopObject() != nullptr; };
    // From here on the player fights neither. The milk spreads in the very next turn, while the
    // cage pot has to count three turns again before the chip below it is caged.
    for (int turn = 0; turn < 3; ++turn) {
        EXPECT_FALSE(hasCage());
        level->beginTurn();
        board().moveAndAddNewObjects();
        rest();
        EXPECT_EQ(at(7, 8).getType(), Type::FOG);
    }
    EXPECT_TRUE(hasCage());
}

// The turn doesn't wait for either.
TEST_F(MechanicsTest, ShowChainsAndMilkInTheirTime)
{
    startText("c = chain_cell + any\n\nboard\n. . . .\n. . . c\n. . . .\n");
    fill("> 1 2 3\n4 5 6 1\n# 2 3 4\n");
    auto pot = make<GameObjectChainGenerator>(nullptr);
    // Replaces the stone at the lower left. The step learns of this pot through addChainGenerator,
    // before it runs.
    put(0, 2, pot);
    auto step = make<LogicOperationUpdateChainGenerators>(board());
    for (int turn = 0; turn < 4; ++turn)
        step->onTurnFinish();
    step->addChainGenerator(*pot);
    board().run(*step);
    GameFieldUpdateChainGenerators(board()).run(*step);
    // The step has already put the chains on the board, so there is a cover to measure; the
    // animation only lets it grow from 0 to its full size of 1.
    auto sizeAt = [&](int x, int y) { return matrix().getCell(x, y)->getTopObject()->scaleX(); };
    // The three kinds follow one another: after 0.35 seconds the chain at the pot is full, after
    // 0.55 the one on the chain cell, and after 1.65 the first of the line, with the second still
    // growing.
    play(0.35);
    EXPECT_EQ(sizeAt(0, 1), 1) << "beside the pot";
    EXPECT_LT(sizeAt(3, 1), 1);
    play(0.2);
    EXPECT_EQ(sizeAt(3, 1), 1) << "on a cell";
    EXPECT_EQ(sizeAt(1, 0), 0);
    play(1.1);
    EXPECT_EQ(sizeAt(1, 0), 1) << "along the line";
    EXPECT_LT(sizeAt(2, 0), 1);

    fill("p 1 # #\n# # # #\n# # # #\n");
    // Holds on to the chip, which has to be looked at after its cell has been given to the milk.
    Ref<GameObject> eaten(&at(1, 0));
    auto milk = runStep<LogicOperationUpdateMilk>(board(), 2);
    GameFieldUpdateMilk(board()).run(*milk);
    play(1.4);
    // The cell belongs to the milk at once, but for 1.4 seconds the display still shows the old
    // chip at full strength. Half a second later they have changed places there too.
    EXPECT_FALSE(at(1, 0).parent());
    EXPECT_EQ(eaten->alpha(), 1);
    play(0.5);
    EXPECT_TRUE(at(1, 0).parent());
    EXPECT_FALSE(eaten->parent());
}

}
}

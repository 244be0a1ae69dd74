/*
 * Sets up a game with the real content and art, starts levels in it and steps time for the board
 * tests. Each way to start a level ends in start(), which disposes of the one before, seeds the
 * random numbers and goes on to the first move. Tests then change the board directly or hand over
 * a swap, and let time pass with rest() or in steps of their own.
 */
#include "tests/board/BoardTest.h"

#include "game/FieldChange.h"
#include "game/GameConst.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/particles/ParticlesSettings.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Stage.h"
#include "resources/Resources.h"
#include "server/content/Content.h"
#include "server/levels/LevelText.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"

namespace quenbrook {

namespace {

// Longer than any turn of any level.
constexpr double MAX_TURN = 120;
constexpr double STEP = 0.1;
// Turns don't wait for milk, chains and pieces on their way to the targets.
constexpr double LATECOMERS = 2;

const server::Content& content()
{
    // Read once and shared by the tests of this process.
    static const server::Content read(PROJECT_ROOT "/content");
    return read;
}

}

const std::map<int, Value>& BoardTest::levels()
{
    return content().levels();
}

BoardTest::BoardTest(bool hasWindow)
{
    facts.isHeadless = !hasWindow;
    facts.windowWidth = 1000;
    facts.windowHeight = 1000;
    startGame();
    loadArt(ResourcesList::all(), {"game_anim_last"});
    ParticlesSettings::addTo(Resources::getAssetManager());
    Game::initStaticData(content().staticData("en"));
}

// Runs before the base class's destructor, so the level goes while the rest of the fixture still
// stands.
BoardTest::~BoardTest()
{
    if (level)
        level->dispose();
}

void BoardTest::start(Ref<Level> record, uint64_t seed)
{
    if (level)
        level->dispose();
    // Must come before the level is made, so that making and starting it draw the same random
    // numbers each time.
    Random::general() = Random(seed);
    level = make<PlayedLevel>(std::move(record), *Game::getStage());
    level->start();
    rest();
}

void BoardTest::startLevel(int id, uint64_t seed)
{
    start(Level::ofServer(content().levels().at(id)), seed);
}

void BoardTest::startText(const std::string& cells)
{
    start(readText(cells), 1);
}

Ref<Level> BoardTest::readText(const std::string& cells)
{
    return Level::ofServer(
        server::readLevelText("level 1\nmoves 20\ncolors green orange red purple blue yellow\nstars 1 2 3\n"
                              "targets stone:50\n\n" +
                              cells));
}

void BoardTest::startBoard(std::initializer_list<std::initializer_list<int>> pieces)
{
    std::string rows;
    for (int row = 0; row < GameConst::MAX_FIELD_HEIGHT; ++row)
        rows += ". . . . . . . . .\n";
    startText("board\n" + rows);

    // The level has filled itself and come to rest by now. Its pieces are replaced directly,
    // without a turn, so nothing reacts to the new ones yet.
    for (int x = 0; x < matrix().getWidth(); ++x)
        for (int y = 0; y < matrix().getHeight(); ++y)
            put(x, y, make<GameObjectStone>(6));
    int y = 0;
    for (const std::initializer_list<int>& row : pieces) {
        int x = 0;
        for (int type : row) {
            if (type != 0)
                put(x, y,
                    board().getObjectsFactory().getGameObjectByLevelObject(
                        *Game::getStaticData()->getLevelObjects()->getById(type)));
            // Counts on for 0 as well: {{0, 3}} leaves the stone at (0, 0) and puts a chip at (1,
            // 0).
            ++x;
        }
        ++y;
    }
}

// Gives the piece to the cell, for the model, and to the sprite container, for the display. Only
// this one cell is filled; for a larger piece the tests add the others with moveObject().
void BoardTest::put(int x, int y, Ref<GameObject> piece)
{
    GameCell& place = cell(x, y);
    if (place.getObject())
        place.getObject()->free();
    piece->setPosition(place.getPosition());
    piece->redraw();
    place.setObject(piece);
    board().getObjectsContent().addObject(place, *piece);
}

void BoardTest::cover(int x, int y, Ref<GameTopObject> top)
{
    top->setPosition(cell(x, y).getPosition());
    top->redraw();
    cell(x, y).setTopObject(top);
}

Ref<LogicOperationDestroy> BoardTest::wave()
{
    Ref<LogicOperationDestroy> result = make<LogicOperationDestroy>(board());
    board().run(*result);
    return result;
}

Ref<LogicOperationDestroy> BoardTest::waveOf(Combinations combinations)
{
    Ref<LogicOperationDestroy> result = LogicOperationDestroy::ofMegaBoom(board(), std::move(combinations));
    board().run(*result);
    return result;
}

void BoardTest::buildWall(int x, int y)
{
    LevelCellWalls left, right;
    left.addWall(LevelCellWalls::RIGHT);
    right.addWall(LevelCellWalls::LEFT);
    // Each of the two cells holds its own side of the wall, so x + 1 must be on the board too.
    matrix().getCell(x, y)->setWalls(left);
    matrix().getCell(x + 1, y)->setWalls(right);
}

void BoardTest::rest()
{
    for (double time = 0; time < MAX_TURN && !level->isWaiting() && !level->isEnded(); time += STEP)
        step(STEP);
    // On failure this leaves only rest(), and the test itself goes on.
    ASSERT_TRUE(level->isWaiting() || level->isEnded()) << "the turn does not end";
    for (double time = 0; time < LATECOMERS; time += STEP)
        step(STEP);
}

// Goes straight to the level, without touches. No time passes here, so the caller has to step on.
void BoardTest::swap(GameObject& first, GameObject& second)
{
    FieldChange change;
    change.addSwaped(first, second);
    level->onUserMove(change);
}

}

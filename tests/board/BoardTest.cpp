#include "tests/board/BoardTest.h"

#include "game/FieldChange.h"
#include "game/particles/ParticlesSettings.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Stage.h"
#include "resources/Resources.h"
#include "server/content/Content.h"
#include "staticData/levels/Level.h"

namespace quenbrook {

namespace {

// Longer than any turn of any level.
constexpr double MAX_TURN = 120;
constexpr double STEP = 0.05;
// Turns don't wait for milk, chains and pieces on their way to the targets.
constexpr double LATECOMERS = 2;

const server::Content& content()
{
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

BoardTest::~BoardTest()
{
    if (level)
        level->dispose();
}

void BoardTest::startLevel(int id, uint64_t seed)
{
    if (level)
        level->dispose();
    Random::general() = Random(seed);
    level = make<PlayedLevel>(Level::ofServer(content().levels().at(id)), *Game::getStage());
    level->start();
    rest();
}

void BoardTest::rest()
{
    for (double time = 0; time < MAX_TURN && !level->isWaiting() && !level->isEnded(); time += STEP)
        step(STEP);
    ASSERT_TRUE(level->isWaiting() || level->isEnded()) << "the turn does not end";
    for (double time = 0; time < LATECOMERS; time += STEP)
        step(STEP);
}

void BoardTest::swap(GameObject& first, GameObject& second)
{
    FieldChange change;
    change.addSwaped(first, second);
    level->onUserMove(change);
}

}

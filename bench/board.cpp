/*
 * Measures the board of the game, once with its art and display and twice as bare rules.
 * wholeBoard loads the art, plays two colour bombs against each other and times every turn of the
 * loop until the level rests or ends. The other two benchmarks set up a QuietLevel and call the
 * matrix and the logic operations directly, so no animation lies between the steps. All three play
 * the same level from the content folder.
 */
#include "bench/ThreadTime.h"
#include "core/Game.h"
#include "core/Qdmatch3Mobile.h"
#include "core/assets/ResourceManager.h"
#include "game/GameConst.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "game/logic/LogicOperationAddNewObjects.h"
#include "game/logic/LogicOperationDestroy.h"
#include "game/logic/LogicOperationMoveDown.h"
#include "game/logic/LogicOperationSwap.h"
#include "game/logic/LogicRandomShake.h"
#include "game/particles/ParticlesSettings.h"
#include "gui/containers/MainContainer.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Display.h"
#include "platform/display/Renderer.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Runtime.h"
#include "resources/Resources.h"
#include "server/content/Content.h"
#include "tests/board/PlayedLevel.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <thread>

using namespace quenbrook;

// Run with SDL_VIDEODRIVER=offscreen in the project's folder, after a build has packed the art. Two colour
// bombs take a whole board of 9 x 8, and the cascades go on until it rests. The counters are milliseconds of
// the main thread a frame, driver included; no frame may take 4.

namespace {

constexpr int LEVEL = 10104;

// Turns the loop until the loader's callback has set the flag. The callback holds a reference to a
// local variable, so this function may not return before it has come.
void loadArt(Runtime& runtime)
{
    bool isLoaded = false;
    ResourceLoaderOptions options;
    options.onLoad = Callback([&isLoaded] { isLoaded = true; });
    options.animNames = {"game_anim_last"};
    Game::getResourceManager()->load(make<ResourceLoader>(ResourcesList::all(), options));
    while (!isLoaded) {
        runtime.loop().step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ParticlesSettings::addTo(Resources::getAssetManager());
}

// Puts a colour bomb in the place of the piece at this cell. The old piece is freed first; the
// bomb then has to be set both in the cell, for the rules, and in the board's objects content.
Ref<GameObject> putRainbow(GameFieldCanvas& board, int x, int y)
{
    GameCell& cell = *board.getMatrix()->getCell(x, y);
    cell.getObject()->free();
    Ref<GameObject> bomb = make<GameObjectRainbowBomb>();
    bomb->setPosition(cell.getPosition());
    bomb->redraw();
    cell.setObject(bomb);
    board.getObjectsContent().addObject(cell, *bomb);
    return bomb;
}

void wholeBoard(benchmark::State& state)
{
    Facts facts;
    facts.isHeadless = false;
    facts.applicationFolder = "build/assets";
    Runtime runtime(std::make_unique<SteppedClock>(), facts);
    Ref<Qdmatch3Mobile> application = make<Qdmatch3Mobile>(runtime.nativeStage());
    runtime.loop().step();
    loadArt(runtime);
    const server::Content content("content");
    Game::initStaticData(content.staticData("en"));
    Game::getMainContainer()->removeFromParent();

    std::vector<double> frames;
    size_t quads = 0;
    int drawCalls = 0;
    for (auto _ : state) {
        Ref<PlayedLevel> level =
            make<PlayedLevel>(Level::ofServer(content.levels().at(LEVEL)), *Game::getStage());
        GameFieldCanvas& board = *level->getCanvas();
        level->start();
        // The level's opening runs here, outside the measured frames.
        while (!level->isWaiting())
            runtime.loop().step();
        // The two bombs lie side by side in one row, so they can be swapped with each other.
        Ref<GameObject> first = putRainbow(board, 3, 4);
        Ref<GameObject> second = putRainbow(board, 4, 4);
        board.lock();
        board.userMove({first, second});
        // The cascades may also end the level, so waiting for the next move can't be the only way
        // out.
        while (!level->isWaiting() && !level->isEnded()) {
            const double start = threadTime();
            runtime.loop().step();
            frames.push_back(threadTime() - start);
            // These two keep the highest value of any frame in all iterations, while the times are
            // kept one by one.
            quads = std::max(quads, Display::current().renderer()->lastFrame().quads);
            drawCalls = std::max(drawCalls, Display::current().renderer()->lastFrame().drawCalls);
        }
        level->dispose();
    }
    application->dispose();
    // The counters below pick by position and need the times in rising order: of 500 frames, the
    // median is number 250 and the 99% mark number 495, counted from 0.
    std::ranges::sort(frames);
    state.counters["frames"] = static_cast<double>(frames.size()) / static_cast<double>(state.iterations());
    state.counters["median"] = frames[frames.size() / 2];
    state.counters["99%"] = frames[frames.size() * 99 / 100];
    state.counters["worst"] = frames.back();
    state.counters["quads"] = static_cast<double>(quads);
    state.counters["draw calls"] = drawCalls;
}
BENCHMARK(wholeBoard)->Iterations(5)->Unit(benchmark::kMillisecond);

// A level without art and window.
struct QuietLevel {
    // The members below are already built when this body runs. It turns the loop once, sets the
    // static data, and then plays the level's start until it waits for a move.
    explicit QuietLevel(int id)
    {
        runtime.loop().step();
        Game::initStaticData(content.staticData("en"));
        level = make<PlayedLevel>(Level::ofServer(content.levels().at(id)), *Game::getStage());
        level->start();
        while (!level->isWaiting())
            runtime.loop().step();
    }
    // The level goes before the application. The runtime is the first member and so is destroyed
    // last, after everything that was built on it.
    ~QuietLevel()
    {
        level->dispose();
        application->dispose();
    }
    GameFieldMatrix& matrix() { return *level->getCanvas()->getMatrix(); }

    // The order of these members matters: application takes its stage from runtime, so runtime has
    // to be built before it.
    Runtime runtime{std::make_unique<SteppedClock>()};
    Ref<Qdmatch3Mobile> application = make<Qdmatch3Mobile>(runtime.nativeStage());
    const server::Content content{"content"};
    Ref<PlayedLevel> level;
};

// The longest search: no two neighbours of three in a row may have one colour, and none a step away.
void searchWithoutAMove(benchmark::State& state)
{
    QuietLevel quiet(LEVEL);
    GameFieldMatrix& matrix = quiet.matrix();
    // Along a row the colours count up from 1 to 6 and begin again. Down the first column they are
    // 1, 3, 5, 4, 6, 2, 1, 3. The cast passes over cells whose object has no colour.
    for (int x = 0; x < matrix.getWidth(); ++x)
        for (int y = 0; y < matrix.getHeight(); ++y)
            if (auto* piece = dynamic_cast<GameColorObject*>(matrix.getObject(x, y)))
                piece->setColor(1 + (x + 2 * (y % 3) + 3 * (y / 3)) % 6, false);
    // Stays false as long as the search finds nothing. A counter of 0 thus shows that no run was
    // cut short by a move.
    bool hasMove = false;
    for (auto _ : state)
        hasMove |= matrix.findCandidate().has_value();
    state.counters["has move"] = hasMove;
}
BENCHMARK(searchWithoutAMove)->Unit(benchmark::kMicrosecond);

// A move with all its waves, falls and refills, as the board computes them between the animations.
void rulesOfATurn(benchmark::State& state)
{
    QuietLevel quiet(LEVEL);
    GameFieldCanvas& board = *quiet.level->getCanvas();
    int waves = 0;
    for (auto _ : state) {
        std::optional<CombinationCandidate> move = quiet.matrix().findCandidate();
        // A board without a move is shaken with the clock stopped. Such an iteration plays no wave
        // but still counts in the average of waves.
        if (!move) {
            state.PauseTiming();
            board.randomShakeMatrix(true, false);
            state.ResumeTiming();
            continue;
        }
        GameObjects swapped = {Ref(move->getObject1()), Ref(move->getObject2())};
        board.run(*make<LogicOperationSwap>(board, swapped));
        do {
            // Only the first wave gets the swapped pieces. exchange leaves the list empty, so the
            // later waves get none.
            board.run(*make<LogicOperationDestroy>(board, std::exchange(swapped, {})));
            auto fall = make<LogicOperationMoveDown>(board);
            auto refill = make<LogicOperationAddNewObjects>(board);
            // Every change starts again from the first direction, because a fall or a new piece
            // may have made room for another fall there. The loop ends when all directions in a
            // row have changed nothing. The refill is tried only when nothing falls in the current
            // direction, since || skips it after a successful fall.
            for (size_t direction = 0; direction < GameConst::MOVE_DOWN_DIRECTIONS.size();) {
                fall->setDirection(GameConst::MOVE_DOWN_DIRECTIONS[direction]);
                bool changes = board.run(*fall) == LogicOperationResult::SUCCESS ||
                               board.run(*refill) == LogicOperationResult::SUCCESS;
                direction = changes ? 0 : direction + 1;
            }
            ++waves;
        } while (!quiet.matrix().findCombinations(nullptr, true).empty());
    }
    // Given as waves per iteration, the shaken ones included.
    state.counters["waves"] = benchmark::Counter(waves, benchmark::Counter::kAvgIterations);
}
BENCHMARK(rulesOfATurn)->Iterations(2000)->Unit(benchmark::kMicrosecond);

}

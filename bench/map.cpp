/*
 * Measures what the main thread spends on the map by driving the real application with simulated
 * touches. A Visit starts a local server, a runtime with a stepped clock and the application, then
 * plays on until the map is free; its destructor ends the application before the runtime. Work is
 * measured in frame, which steps the loop by one turn, and summed in until. The panning benchmark
 * keeps the frames one by one, while intoALevel keeps the sums that tap returns.
 */
#include "staticData/maps/Map.h"
#include "bench/ThreadTime.h"
#include "core/Game.h"
#include "core/LocalServer.h"
#include "core/Qdmatch3Mobile.h"
#include "game/area/AreaContainer.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "localization/Localization.h"
#include "platform/display/Display.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Runtime.h"
#include "staticData/StaticData.h"
#include "staticData/maps/Maps.h"
#include "tests/kit/Fingers.h"
#include "tests/kit/Sight.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <thread>

using namespace quenbrook;

// Run with SDL_VIDEODRIVER=offscreen, after a build of the game. A new player on the map, who drags it about,
// touches the first place, and enters its level. The counters are milliseconds of the main thread: a frame of
// the map may take 4, driver included, a window 100 and a level 300 until they stand.

namespace {

class Visit {
public:
    Visit() : storage(std::filesystem::temp_directory_path() / "quenbrook-bench-map")
    {
        // Whatever an earlier visit left is removed first, so that each visit begins as a new
        // player.
        std::filesystem::remove_all(storage);
        facts.applicationFolder += "/../src";
        facts.storageFolder = storage;
        facts.screenWidth = facts.windowWidth = 1600;
        facts.screenHeight = facts.windowHeight = 740;
        server.emplace(facts);
        runtime.emplace(std::make_unique<SteppedClock>(), facts);
        application = make<Qdmatch3Mobile>(runtime->nativeStage());
        until([] { return Game::isLoaded() && map(); });
        rest(1);
        tap(*findText(*Game::getStage(), $("play")),
            [] { return !Game::getMainContainer()->getPreloader(); });
        rest(5);
    }
    ~Visit()
    {
        application->dispose();
        runtime.reset();
        std::filesystem::remove_all(storage);
    }

    static AreaContainer* map() { return Game::getMainContainer()->getAreaContainer(); }

    double frame()
    {
        // Only the loop's step lies between the two readings, so the sleeps in until add nothing
        // to the result.
        const double start = threadTime();
        runtime->loop().step(Loop::TURN);
        return threadTime() - start;
    }
    // The work until then; workers and server get their time between the frames.
    double until(const std::function<bool()>& condition)
    {
        double work = 0;
        // The condition is asked before each frame, so one that already holds costs no work. The
        // loop gives up after 20000 turns, which is at least 40 seconds of sleeping, and returns
        // the work so far.
        for (int turn = 0; !condition() && turn < 20000; ++turn) {
            work += frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        return work;
    }
    void rest(double seconds)
    {
        // The closure's own copy of the time shrinks by one turn at each check, so the rest is
        // counted in stepped frames and not in real time.
        until([&, end = seconds]() mutable { return (end -= Loop::TURN) < 0; });
    }
    // Until what it leads to stands, without what the screen's own life costs meanwhile.
    double tap(const DisplayObject& object, const std::function<bool()>& condition)
    {
        const Point place = Fingers::middleOf(object);
        fingers.press(place);
        // One frame runs between press and release, so that the loop has a turn with the finger
        // down.
        double work = frame();
        fingers.release();
        return work + until(condition);
    }

    Fingers fingers;

private:
    const std::filesystem::path storage;
    Facts facts = Facts::ofThisMachine();
    std::optional<LocalServer> server;
    std::optional<Runtime> runtime;
    Ref<Qdmatch3Mobile> application;
};

void panning(benchmark::State& state)
{
    std::vector<double> frames;
    for (auto _ : state) {
        Visit game;
        game.fingers.press({800, 370});
        for (int i = 0; i < 600; ++i) {
            // At i = 0 this is (800, 370), the point of the press, so the drag starts without a
            // jump. Afterwards x stays within 300 to 1300 and y within 170 to 570, inside the 1600
            // by 740 screen.
            game.fingers.moveTo({800 + 500 * std::sin(i * 0.03), 370 + 200 * std::sin(i * 0.05)});
            frames.push_back(game.frame());
        }
    }
    std::ranges::sort(frames);
    state.counters["median"] = frames[frames.size() / 2];
    // Two visits of 600 frames give 1200 sorted times, so the median is at index 600 and this one
    // at 1188.
    state.counters["99%"] = frames[frames.size() * 99 / 100];
}
BENCHMARK(panning)->Iterations(2)->Unit(benchmark::kMillisecond);

void intoALevel(benchmark::State& state)
{
    double window = 0;
    double level = 0;
    for (auto _ : state) {
        Visit game;
        *Display::drawsOnDemand = true;
        WindowContainer& windows = *Game::getMainContainer()->getWindowContainer();
        const DisplayObject& place = *Visit::map()->getMapClip(*Game::getStaticData()->getMaps()->getById(1));
        window = std::max(window, game.tap(place, [&] { return windows.getTopWindow() != nullptr; }));
        // The frames of this rest belong to neither counter.
        game.rest(4);
        auto& enter = dynamic_cast<GameEnterWindow2&>(*windows.getTopWindow());
        level = std::max(level, game.tap(*enter.getPlayButton(), [] {
            return Game::getMainContainer()->getGameContainer() != nullptr;
        }));
    }
    state.counters["window"] = window;
    state.counters["level"] = level;
}
BENCHMARK(intoALevel)->Iterations(2)->Unit(benchmark::kMillisecond);

}

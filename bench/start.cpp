/*
 * Measures the start of the application in real time, together with the local server it talks to.
 * Each iteration builds facts, server, runtime and application in this order, then runs the loop
 * until the preloader shows and again until the game is loaded.
 */
#include "core/Game.h"
#include "core/LocalServer.h"
#include "core/Qdmatch3Mobile.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "platform/runtime/Runtime.h"

#include <benchmark/benchmark.h>

#include <filesystem>

using namespace quenbrook;

// Run with SDL_VIDEODRIVER=offscreen, after a build of the game. The whole start with a server of its own,
// the first time as a new guest: seconds until the loading screen stands and until everything is loaded.

namespace {

double secondsSince(std::chrono::steady_clock::time_point start)
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void start(benchmark::State& state)
{
    const std::filesystem::path storage = std::filesystem::temp_directory_path() / "quenbrook-bench";
    // Emptied here and not in the loop, so only the first of the three iterations starts with an
    // empty folder.
    std::filesystem::remove_all(storage);
    double screen = 0;
    double loaded = 0;
    for (auto _ : state) {
        const auto begin = std::chrono::steady_clock::now();
        Facts facts = Facts::ofThisMachine();
        facts.applicationFolder += "/../src";
        facts.storageFolder = storage;
        facts.screenWidth = facts.windowWidth;
        facts.screenHeight = facts.windowHeight;
        LocalServer server(facts);
        Runtime runtime(std::make_unique<SystemClock>(), facts);
        Ref<Qdmatch3Mobile> application = make<Qdmatch3Mobile>(runtime.nativeStage());
        runtime.loop().runUntil(
            [] {
                // The loop already runs while the containers are still being made, so both
                // pointers may be null at first.
                MainContainer* root = Game::getMainContainer();
                Preloader* preloader = root ? root->getPreloader() : nullptr;
                return preloader && preloader->width() > 0;
            },
            10);
        screen = std::max(screen, secondsSince(begin));
        runtime.loop().runUntil([] { return Game::isLoaded(); }, 30);
        // Both counters run from the same beginning and keep the slowest iteration: a screen after
        // 1 second and everything loaded after 3 gives 3 here, not 2.
        loaded = std::max(loaded, secondsSince(begin));
        application->dispose();
    }
    state.counters["screen"] = screen;
    state.counters["loaded"] = loaded;
    std::filesystem::remove_all(storage);
}
BENCHMARK(start)->Iterations(3)->Unit(benchmark::kMillisecond);

}

#include "bench/ThreadTime.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Display.h"
#include "platform/runtime/Runtime.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <filesystem>
#include <thread>

using namespace quenbrook;

// Run with SDL_VIDEODRIVER=offscreen in the project's folder, after a build has packed the art. All of it is
// loaded at once while the loop turns. The counters are milliseconds of the main thread a turn, driver
// included: loading may not take a frame's time.

namespace {

constexpr auto ART = "build/assets";

void loadEverything(benchmark::State& state)
{
    std::vector<double> turns;
    size_t files = 0;
    for (auto _ : state) {
        Facts facts;
        facts.isHeadless = false;
        facts.applicationFolder = ART;
        Runtime runtime(std::make_unique<SteppedClock>(), facts);
        auto display = make<Display>(runtime);
        display->start();
        auto assets = make<AssetManager>();
        for (const auto& entry : std::filesystem::recursive_directory_iterator(std::string(ART) + "/swf")) {
            if (!entry.is_regular_file())
                continue;
            assets->enqueue(std::filesystem::relative(entry.path(), ART));
            ++files;
        }
        assets->loadQueue({});
        while (assets->isLoading()) {
            std::this_thread::sleep_for(std::chrono::milliseconds(12));
            double start = threadTime();
            runtime.loop().step();
            turns.push_back(threadTime() - start);
        }
        display->dispose();
    }
    std::sort(turns.begin(), turns.end());
    auto iterations = static_cast<double>(state.iterations());
    state.counters["files"] = static_cast<double>(files) / iterations;
    state.counters["turns"] = static_cast<double>(turns.size()) / iterations;
    state.counters["median"] = turns[turns.size() / 2];
    state.counters["99%"] = turns[turns.size() * 99 / 100];
    state.counters["worst"] = turns.back();
}
BENCHMARK(loadEverything)->Iterations(3)->Unit(benchmark::kMillisecond);

}

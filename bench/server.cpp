#include "server/GameServer.h"
#include "server/http/HttpServer.h"
#include "tests/server/TestClient.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <thread>
#include <vector>

// How long a signed action of a player takes over a real socket while others play too. Run it in the
// project's folder. `pause` is what each player waits between two actions, in milliseconds; without one they
// load the server as much as it can bear.

using namespace quenbrook;
using namespace quenbrook::server;

namespace {

constexpr int ACTIONS = 50;

using Times = std::vector<double>;

Times play(const std::string& address, int pause)
{
    TestClient client(address, "");
    client.start();
    client.act("info");
    Times times;
    for (int i = 0; i < ACTIONS; ++i) {
        const auto start = std::chrono::steady_clock::now();
        client.act("flash", {}, "area_id=" + std::to_string(i));
        const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
        times.push_back(took.count());
        std::this_thread::sleep_for(std::chrono::milliseconds(pause));
    }
    return times;
}

void playTogether(benchmark::State& state)
{
    const auto folder = std::filesystem::temp_directory_path() / "quenbrook-bench-server";
    std::filesystem::remove_all(folder);
    Settings settings;
    settings.data = folder;
    GameServer game(settings);
    HttpServer http([&](const Request& request) { return game.answer(request); }, settings.art);
    const std::string address = http.start("127.0.0.1", 0);

    std::vector<Times> players(static_cast<size_t>(state.range(0)));
    for (auto _ : state) {
        std::vector<std::thread> threads;
        for (Times& times : players)
            threads.emplace_back([&] { times = play(address, static_cast<int>(state.range(1))); });
        for (std::thread& thread : threads)
            thread.join();
    }

    Times all;
    for (const Times& times : players)
        all.insert(all.end(), times.begin(), times.end());
    std::ranges::sort(all);
    state.counters["median_ms"] = all[all.size() / 2];
    state.counters["99%_ms"] = all[all.size() * 99 / 100];
}

BENCHMARK(playTogether)
    ->ArgNames({"players", "pause"})
    ->Args({1, 0})
    ->Args({50, 100})
    ->Args({50, 0})
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

}

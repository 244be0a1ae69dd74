/*
 * Measures the time and the heap allocations of a tween engine that advances many endless tweens.
 * The global operator new is replaced for the whole program to count its calls, and the benchmark
 * compares the count before and after its loop.
 */
#include "platform/tween/Tween.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/TweenEngine.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

namespace {

size_t allocations = 0;

}

void* operator new(size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
// Memory from the operator new above comes from malloc, so both forms of delete have to hand it to
// free.
void operator delete(void* memory) noexcept
{
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept
{
    std::free(memory);
}

namespace quenbrook {
namespace {

struct Piece : Disposable {
    double x() const { return px; }
    void setX(double value) { px = value; }
    double y() const { return py; }
    void setY(double value) { py = value; }
    double px = 0;
    double py = 0;
};

// A large wave: every piece of the board moves, and passes of it end and begin all the time.
void advanceRunningTweens(benchmark::State& state)
{
    Runtime runtime(std::make_unique<SteppedClock>());
    std::vector<Ref<Piece>> pieces;
    double updates = 0;
    for (int i = 0; i < state.range(0); ++i) {
        pieces.push_back(make<Piece>());
        // Durations run from 0.5 to 3.49 for 300 pieces, so their passes end in different frames.
        tween(pieces.back(), 0.5 + i * 0.01)
            .x(100)
            .y(200)
            .endless()
            .backAndForth()
            .onUpdate(Callback([&](double) { ++updates; }))
            .start();
    }
    TweenEngine& engine = TweenEngine::current();
    // One advance goes ahead of the count, which keeps allocations of the first step out of it.
    engine.advance(Loop::TURN);

    size_t before = allocations;
    for (auto _ : state)
        engine.advance(Loop::TURN);
    state.counters["allocations"] = static_cast<double>(allocations - before);
    state.counters["updates"] = benchmark::Counter(updates, benchmark::Counter::kIsRate);
}
BENCHMARK(advanceRunningTweens)->Arg(300)->Unit(benchmark::kMicrosecond);

}
}

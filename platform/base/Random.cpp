/*
 * Draws repeatable numbers from a seed, or reads them from a script for a fixed outcome. `whole`
 * and `weighted` take one `next` each, so equal seeds and equal calls give equal results.
 * `current` is the generator of the latest `Use` token still held, or else the general one, which
 * starts from seed 1.
 */
#include "platform/base/Random.h"

#include "platform/base/Run.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace quenbrook {

namespace {

// SplitMix64: each state gives one well mixed number.
constexpr uint64_t STEP = 0x9E3779B97F4A7C15u;

uint64_t mixed(uint64_t number)
{
    number = (number ^ number >> 30) * 0xBF58476D1CE4E5B9u;
    number = (number ^ number >> 27) * 0x94D049BB133111EBu;
    return number ^ number >> 31;
}

PerRun<Random> generalStream([] { return Random(1); });
PerRun<std::vector<Random*>> inUse;

}

Random::Random(uint64_t seed) : seed(seed), state(seed) {}

Random Random::scripted(std::vector<double> script)
{
    Random made(0);
    made.script = std::move(script);
    made.isScripted = true;
    return made;
}

Random& Random::current()
{
    return inUse->empty() ? general() : *inUse->back();
}

Random& Random::general()
{
    return *generalStream;
}

double Random::next()
{
    size_t number = draws++;
    if (isScripted) {
        if (number >= script.size())
            throw std::logic_error("the scripted chance is used up after " + std::to_string(number) +
                                   " draws");
        return script[number];
    }
    state += STEP;
    // The upper 53 bits fit a double exactly; divided by 2^53 they give 0 up to just below 1.
    return std::ldexp(static_cast<double>(mixed(state) >> 11), -53);
}

int Random::whole(int min, int max)
{
    // Computed in doubles, since max - min + 1 may not fit an int. For 1 to 6 a draw of 0.5 gives
    // 1 + 3 = 4.
    return static_cast<int>(min + std::floor(next() * (static_cast<double>(max) - min + 1)));
}

size_t Random::weighted(std::span<const double> weights)
{
    double total = 0;
    for (double weight : weights)
        total += weight;
    if (std::isinf(total)) {
        // Several pieces that must come: they are equal, and nothing else counts beside them.
        double largest = *std::max_element(weights.begin(), weights.end());
        std::vector<double> equal;
        for (double weight : weights)
            equal.push_back(weight == largest ? 1 : 0);
        return weighted(equal);
    }
    // With {1, 0, 3} a draw of 0.5 gives 2; the sum goes to 1, then 4, so index 2 is taken.
    double drawn = next() * total;
    double sum = 0;
    size_t last = 0;
    for (size_t i = 0; i < weights.size(); ++i) {
        if (weights[i] <= 0)
            continue;
        last = i;
        sum += weights[i];
        if (sum >= drawn)
            return i;
    }
    // Without a positive weight, or without weights at all, the answer is 0.
    return last;
}

Random Random::stream(std::string_view name)
{
    // Starts from the seed, not the running state, so earlier draws don't change a stream. The
    // count below makes a second request for the same name a new stream.
    uint64_t start = mixed(seed + STEP);
    for (char letter : name)
        start = mixed(start ^ static_cast<unsigned char>(letter));
    return Random(mixed(start + STEP * ++streams[std::string(name)]));
}

Random::Use::Use(Random& random) : random(&random)
{
    inUse->push_back(&random);
}

Random::Use::~Use()
{
    // A token may outlive one that was taken later.
    auto place = std::find(inUse->rbegin(), inUse->rend(), random);
    inUse->erase(std::next(place).base());
}

}

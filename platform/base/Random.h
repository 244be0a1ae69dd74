#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace quenbrook {

// A stream of chance. The same seed gives the same draws.
//
// Each run has a general stream, for texts, sounds and motion. What must come out the same whatever those
// do, such as the board, draws from a stream of its own and makes it current while it works:
//
//     Random::Use use(boardRandom);
class Random {
public:
    explicit Random(uint64_t seed);
    // Gives these numbers one by one, for tests. Drawing more is an error.
    static Random scripted(std::vector<double> script);
    Random(Random&&) = default;
    Random& operator=(Random&&) = default;

    static Random& current();
    static Random& general();

    // From 0 up to, but never, 1.
    double next();
    // Both ends included.
    int whole(int min, int max);
    // The empty value of its type for an empty list.
    template <typename T>
    T pick(const std::vector<T>& list);
    template <typename T>
    void shuffle(std::vector<T>& list);
    // The place of an entry, drawn by weight. Entries of weight 0 never come while there are others.
    size_t weighted(std::span<const double> weights);

    // A separate stream from the same seed, without a draw from this one. Each name counts by itself: the
    // third "board" is the same however many "sparks" there were.
    Random stream(std::string_view name = {});

    size_t drawCount() const { return draws; }

    // Makes a stream the current one until the token goes.
    class [[nodiscard]] Use {
    public:
        explicit Use(Random& random);
        Use(const Use&) = delete;
        Use& operator=(const Use&) = delete;
        ~Use();

    private:
        Random* random;
    };

private:
    uint64_t seed = 0;
    uint64_t state = 0;
    size_t draws = 0;
    std::vector<double> script;
    bool isScripted = false;
    std::map<std::string, uint64_t, std::less<>> streams;
};

template <typename T>
T Random::pick(const std::vector<T>& list)
{
    return list.empty() ? T() : list[static_cast<size_t>(whole(0, static_cast<int>(list.size()) - 1))];
}

template <typename T>
void Random::shuffle(std::vector<T>& list)
{
    for (size_t left = list.size(); left > 1; --left)
        std::swap(list[left - 1], list[static_cast<size_t>(whole(0, static_cast<int>(left) - 1))]);
}

}

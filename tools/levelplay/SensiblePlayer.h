#pragma once

#include "platform/base/Random.h"
#include "tests/board/PlayedLevel.h"

#include <set>

namespace quenbrook {

// Plays as somebody who knows the game: looks at every move, and takes one that helps the targets or makes a
// special piece. He sees no further than the move itself, and his taste varies.
class SensiblePlayer {
public:
    explicit SensiblePlayer(uint64_t seed) : taste(seed) {}

    void move(PlayedLevel& level);

private:
    double worthOf(PlayedLevel& level, GameCell& first, GameCell& second);
    double worthOf(PlayedLevel& level, const Combinations& combinations, const GameObjects& swapped) const;
    // What comes of pieces falling into the places of those that go.
    static double worthOfFalls(const PlayedLevel& level, const std::set<const GameObject*>& gone);

    Random taste;
};

}

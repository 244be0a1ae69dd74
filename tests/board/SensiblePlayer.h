#pragma once

#include "game/GameFieldController.h"
#include "game/canvas/GameFieldCanvas.h"
#include "platform/base/Random.h"

#include <optional>
#include <set>

namespace quenbrook {

// Plays as somebody who knows the game: looks at every move, and takes one that helps the targets or makes a
// special piece. He sees no further than the move itself, and his taste varies.
class SensiblePlayer {
public:
    explicit SensiblePlayer(uint64_t seed) : taste(seed) {}

    using Swap = std::pair<GameObject*, GameObject*>;

    void move(GameFieldController& level);
    // None where no move is possible.
    std::optional<Swap> choose(GameFieldController& level);

private:
    double worthOf(GameFieldController& level, GameCell& first, GameCell& second);
    double worthOf(GameFieldController& level, const Combinations& combinations,
                   const GameObjects& swapped) const;
    // What comes of pieces falling into the places of those that go.
    static double worthOfFalls(const GameFieldController& level, const std::set<const GameObject*>& gone);

    Random taste;
};

}

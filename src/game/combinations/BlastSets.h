#pragma once

#include "game/GameConst.h"
#include "game/gameObjects/GameObject.h"
#include <span>

namespace quenbrook {

class GameFieldMatrix;

// Main pieces within reach of a blast, in the order of the shape, as far as the code may destroy them.
struct BlastSets {
    static GameObjects atOffsets(const GameFieldMatrix& matrix, const Position& position,
                                 std::span<const GameConst::Step> offsets, int combinationType);
    // From the next cell on up to the edge of the board; nothing stops it before.
    static void addRay(GameObjects& pieces, const GameFieldMatrix& matrix, const Position& position,
                       GameConst::Step step, int combinationType);

    // By radius
    static const std::array<GameConst::Step, 13> DIAMOND_2;
    static const std::array<GameConst::Step, 25> DIAMOND_3;
};

}

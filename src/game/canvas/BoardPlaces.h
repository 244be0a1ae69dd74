#pragma once

#include "game/GameConst.h"
#include "game/Position.h"

namespace quenbrook {

inline constexpr Point HALF_CELL = {GameConst::GAME_CELL_WIDTH / 2.0, GameConst::GAME_CELL_HEIGHT / 2.0};

// In the layers of squares and frames, whose origin is a corner. The layers of pieces and effects are shifted
// by half a cell, so that a piece stands at its cell's corner there.
inline Point centerOf(const Position& position)
{
    return position.getXY() + HALF_CELL;
}

}

#pragma once

#include "game/cells/GameCell.h"

namespace quenbrook {

// What a boost is aimed at: a cell, some pieces, or nothing for boosts that take the whole board.
struct BoostTarget {
    Ref<GameCell> cell;
    GameObjects objects;
};

}

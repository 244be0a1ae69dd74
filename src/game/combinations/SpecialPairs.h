#pragma once

#include "game/combinations/Combination.h"

namespace quenbrook {

class GameFieldMatrix;

// Two specials that the player swaps go off together.
struct SpecialPairs {
    // A code of `CombinationType`, or 0 when the two are no pair.
    static int typeOf(const GameObject& first, const GameObject& second);
    // By that code, after the swap.
    static Ref<Combination> getCombination(const GameFieldMatrix& matrix, int type, GameObject& first,
                                           GameObject& second);
};

}

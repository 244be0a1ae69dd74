#pragma once

#include "game/combinations/CombinationType.h"

namespace quenbrook {

// Boosts that take away a single colour of a piece with several; no blast reaches it.
inline bool isSingleBoost(int combinationType)
{
    return combinationType >= CombinationType::BOOST_REMOVE_ONE &&
           combinationType <= CombinationType::BOOST_FIVE_OBJECTS_REMOVE;
}

}

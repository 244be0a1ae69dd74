#pragma once

#include "core/Game.h"

namespace quenbrook {

// Whether the screen is held higher than wide, as only phones' are.
inline bool isUpright()
{
    return Game::getOrientation() == Orientation::PORTRAIT;
}

}

#pragma once

#include "core/Game.h"
#include "platform/base/Geometry.h"

#include <algorithm>

namespace quenbrook {

// Whether the screen is held higher than wide, as only phones' are.
inline bool isUpright()
{
    return Game::getOrientation() == Orientation::PORTRAIT;
}

// How much lower the middle of an upright screen lies than that of a full-screen window's layout, in its
// units. What hangs there goes down with it.
inline double loweredMiddle(const Point& area)
{
    return isUpright() ? std::max(0.0, (area.y - 1300) / 2) : 0;
}

// How much larger a carousel is there than one that fits the width: its outer cards lie beyond the edges.
inline double carouselZoom()
{
    return isUpright() ? 1.4 : 1;
}

}

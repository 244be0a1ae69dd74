/*
 * Pairs the addHold of the constructor with one removeHold in release.
 */
#include "game/canvas/BoardHold.h"

#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

BoardHold::BoardHold(GameFieldCanvas& canvas) : canvas(&canvas)
{
    canvas.addHold();
}

BoardHold& BoardHold::operator=(BoardHold&& other) noexcept
{
    // Its own hold has to end first, or that canvas would stay held.
    release();
    canvas = std::move(other.canvas);
    return *this;
}

void BoardHold::release()
{
    const Weak<GameFieldCanvas> held = std::move(canvas);
    if (held.alive())
        held->removeHold();
}

}

/*
 * Hands the epicentre to the piece of each filled cell, near or far; its onBoom decides what
 * follows.
 */
#include "game/canvas/GameFieldBoomAnimation.h"

#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

void GameFieldBoomAnimation::boom(const Position& epicenter)
{
    for (const Ref<GameCell>& cell : canvas.getMatrix()->getCells())
        if (GameObject* piece = cell->getObject())
            piece->onBoom(epicenter);
}

}

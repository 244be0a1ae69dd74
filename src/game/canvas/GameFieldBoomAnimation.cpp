#include "game/canvas/GameFieldBoomAnimation.h"

#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

void GameFieldBoomAnimation::boom(const Position& epicenter)
{
    const GameFieldMatrix& matrix = *canvas.getMatrix();
    for (int x = 0; x < matrix.getWidth(); ++x)
        for (int y = 0; y < matrix.getHeight(); ++y)
            if (GameObject* piece = matrix.getObject(x, y))
                piece->onBoom(epicenter);
}

}

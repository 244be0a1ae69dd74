/*
 * Plays the pouring clip towards a neighbouring cell and then rests on idle1. The piece must have
 * a position before move is called.
 */
#include "game/gameObjects/GameObjectFogGenerator.h"

#include "staticData/levels/LevelCellWalls.h"

namespace quenbrook {

bool GameObjectFogGenerator::move(const Position& target)
{
    // Up, right, down, left.
    const int side = LevelCellWalls::FindDirection(target.getGameX() - getPosition()->getGameX(),
                                                   target.getGameY() - getPosition()->getGameY());
    if (side < 0)
        return false;
    // A target one cell to the right gives side 1 and so idle2. Without a clip the move still
    // counts.
    if (auto* clip = dynamic_cast<ClipAnim*>(content.get())) {
        clip->gotoAndPlay("idle" + std::to_string(side + 1), 1);
        clip->setOnComplete(Callback(clip, [clip] {
            clip->gotoAndPlay("idle1");
            clip->stop();
        }));
    }
    return true;
}

}

/*
 * Plays the change from the level just left: 2 starts at anim_1 and 1 at anim_2, while other
 * values play nothing.
 */
#include "game/gameObjects/GameObjectLock.h"

namespace quenbrook {

void GameObjectLock::onChangeState(int value)
{
    auto* clip = dynamic_cast<ClipAnim*>(content.get());
    if (clip && (value == 1 || value == 2))
        clip->gotoAndPlay(labelOf(value + 1), 1);
}

}

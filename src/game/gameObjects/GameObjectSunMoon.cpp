/*
 * Starts the animation of the side held in state, after a redraw and on each change; state 0
 * starts nothing, as it has other art.
 */
#include "game/gameObjects/GameObjectSunMoon.h"

namespace quenbrook {

void GameObjectSunMoon::redraw()
{
    GameObject::redraw();
    onChangeState(state);
}

void GameObjectSunMoon::onChangeState(int value)
{
    auto* clip = dynamic_cast<ClipAnim*>(content.get());
    if (clip && (value == 1 || value == 2))
        clip->gotoAndPlay("anim_" + std::to_string(value), 1);
}

}

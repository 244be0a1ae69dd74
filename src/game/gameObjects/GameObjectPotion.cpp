/*
 * Shows the potion's state as a level of its clip, applied again after each redraw.
 */
#include "game/gameObjects/GameObjectPotion.h"

#include "game/gameObjects/PieceArt.h"

#include <algorithm>

namespace quenbrook {

void GameObjectPotion::redraw()
{
    GameObject::redraw();
    onChangeState(state);
}

void GameObjectPotion::onChangeState(int value)
{
    // State 3 leads from 2 to 3, and state 0 stays at 0.
    PieceArt::showLevel(content.get(), std::max(0, value - 1), value);
}

Ref<Clip> GameObjectPotion::getContent()
{
    return PieceArt::playing("gameobject_" + std::to_string(GameObjectType::POTION + color));
}

}

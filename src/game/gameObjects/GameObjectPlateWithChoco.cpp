/*
 * Serves as both the plate and the piece it gives: a state of 0 at construction makes the slave
 * type, any other the master.
 */
#include "game/gameObjects/GameObjectPlateWithChoco.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

GameObjectPlateWithChoco::GameObjectPlateWithChoco(int state)
    : GameObject(state == 0 ? GameObjectType::BROWNIE_PLATE_SLAVE : GameObjectType::BROWNIE_PLATE_MASTER)
{
    this->state = state;
}

void GameObjectPlateWithChoco::redraw()
{
    GameObject::redraw();
    onChangeState(state);
}

void GameObjectPlateWithChoco::onChangeState(int value)
{
    // The type is fixed at construction, so a master that comes down to 0 still shows its rest,
    // while a slave has none to show.
    if (type == GameObjectType::BROWNIE_PLATE_MASTER)
        PieceArt::showRest(content.get(), value, MAX_STATE);
}

Ref<Clip> GameObjectPlateWithChoco::getContent()
{
    return PieceArt::laidOut("gameobject_" + std::to_string(type));
}

}

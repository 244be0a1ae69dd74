#include "game/gameObjects/GameCellStone.h"

namespace quenbrook {

bool GameCellStone::isHitThrough(const GameObject& gameObject)
{
    return !GameObjectType::isJelly(gameObject.getType()) && gameObject.getType() != GameObjectType::STONE &&
           gameObject.getType() != GameObjectType::FOG;
}

}

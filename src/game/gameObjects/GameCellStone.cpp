#include "game/gameObjects/GameCellStone.h"

#include "game/GameConst.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

bool GameCellStone::isHitThrough(const GameObject& gameObject)
{
    return !GameObjectType::isJelly(gameObject.getType()) && gameObject.getType() != GameObjectType::STONE &&
           gameObject.getType() != GameObjectType::FOG;
}

// On ground of its own: nobody sees between the slabs what is hidden below.
Ref<Clip> GameCellStone::getContent()
{
    Ref<Clip> paving = make<Clip>();
    if (Ref<ClipAnim> ground = PieceArt::still("cell_0")) {
        ground->setScale(GameConst::TILE_SCALE);
        ground->moveTo({-GameConst::GAME_CELL_WIDTH / 2.0, -GameConst::GAME_CELL_WIDTH / 2.0});
        paving->addChild(ground);
    }
    if (Ref<Clip> slab = getSlab())
        paving->addChild(slab);
    return paving;
}

Ref<Clip> GameCellStone::getSlab() const
{
    const int id = state == 3 ? GameObjectType::STONE_CELL_3 : GameObjectType::STONE_CELL + state - 1;
    return PieceArt::still("gameobject_" + std::to_string(id));
}

}

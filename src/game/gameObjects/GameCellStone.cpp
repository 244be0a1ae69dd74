#include "game/gameObjects/GameCellStone.h"

#include "game/GameConst.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

namespace {

// A pixel over the neighbours, so that no gap shows on a scaled board.
constexpr double OVERLAP = 129 / 128.0;

}

bool GameCellStone::isHitThrough(const GameObject& gameObject)
{
    return !GameObjectType::isJelly(gameObject.getType()) && gameObject.getType() != GameObjectType::STONE &&
           gameObject.getType() != GameObjectType::FOG;
}

// On ground of its own: nobody sees between the slabs what is hidden below.
Ref<Clip> GameCellStone::getContent()
{
    const int id = state == 3 ? GameObjectType::STONE_CELL_3 : GameObjectType::STONE_CELL + state - 1;
    Ref<Clip> paving = make<Clip>();
    if (Ref<ClipAnim> ground = PieceArt::still("cell_0")) {
        ground->setScale(OVERLAP);
        ground->moveTo({-GameConst::GAME_CELL_WIDTH / 2.0, -GameConst::GAME_CELL_WIDTH / 2.0});
        paving->addChild(ground);
    }
    if (Ref<ClipAnim> slab = PieceArt::still("gameobject_" + std::to_string(id)))
        paving->addChild(slab);
    return paving;
}

}

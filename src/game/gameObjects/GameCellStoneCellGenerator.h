#pragma once

#include "game/gameObjects/GameCellStone.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Spreads cell stones when the piece over it is destroyed.
class GameCellStoneCellGenerator : public GameCellObject {
public:
    GameCellStoneCellGenerator() : GameCellObject(GameObjectType::STONE_CELL_GENERATOR) {}

    bool isDestroyWithMainObject(const GameObject& gameObject) const override
    {
        return GameCellStone::isHitThrough(gameObject);
    }
    Ref<Clip> getContent() override { return PieceArt::playing("gameobject_" + std::to_string(type)); }
};

}

#pragma once

#include "game/gameObjects/GameCellObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Chains the piece on it.
class GameCellObjectChainGenerator : public GameCellObject {
public:
    GameCellObjectChainGenerator() : GameCellObject(GameObjectType::CHAIN_GENERATOR_CELL) {}

    Ref<Clip> getContent() override { return PieceArt::still("gameobject_" + std::to_string(type), "cur"); }
};

}

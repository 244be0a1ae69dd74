#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Feeds the milk that touches it.
class GameObjectFogGenerator : public GameObject {
public:
    GameObjectFogGenerator() : GameObject(GameObjectType::MILK_GENERATOR) {}

    // Pours towards a cell. False when that is no neighbour.
    bool move(const Position& target);

    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override { return PieceArt::still("gameobject_" + std::to_string(type), "cur"); }
};

}

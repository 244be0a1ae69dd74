#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Throws a cage over a piece in line with it.
class GameObjectCageGenerator : public GameObject {
public:
    GameObjectCageGenerator() : GameObject(GameObjectType::CAGE_GENERATOR) {}

    void activate();

    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override { return PieceArt::playing("gameobject_" + std::to_string(type)); }
};

}

#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Milk, which spreads with each turn in which none of it was destroyed.
class GameObjectFog : public GameObject {
public:
    GameObjectFog() : GameObject(GameObjectType::FOG) {}

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override { return PieceArt::enteringOutOfStep("gameobject_1007"); }
};

}

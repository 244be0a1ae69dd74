#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Has no colour of its own and takes all pieces of the colour with which it is swapped.
class GameObjectRainbowBomb : public GameObject {
public:
    GameObjectRainbowBomb() : GameObject(GameObjectType::RAINBOW)
    {
        movable = true;
        selectable = true;
    }

    bool isCanBeDestroyedByBomb(int) const override { return true; }
    Ref<Clip> getContent() override
    {
        return PieceArt::enteringOutOfStep("gameobject_" + std::to_string(GameObjectType::RAINBOW));
    }
};

}

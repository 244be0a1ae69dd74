/*
 * An obstacle that keeps its level in the inherited state and picks its picture from it.
 */
#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Loses a level with each hit. Its state is the level.
class GameObjectStone : public GameObject {
public:
    explicit GameObjectStone(int level) : GameObject(GameObjectType::STONE) { state = level; }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override
    {
        // Level 1 gives 111 + 1 - 1 = 111 and level 6 gives 116, so state must be 1 or more for
        // the name to stay among the stone ids.
        return PieceArt::still("gameobject_" + std::to_string(GameObjectType::STONE + state - 1));
    }
};

}

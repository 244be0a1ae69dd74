/*
 * Sets the rules and art of a piece that can be moved and selected, and that bombs and matches
 * beside it hit whatever their kind.
 */
#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Cracks the chips beside it when it is destroyed.
class GameObjectBreaker : public GameObject {
public:
    // `matchColor` stays at NO_COLOR, so `canMatchWith` is false for it.
    GameObjectBreaker() : GameObject(GameObjectType::OBJECT_BREAKER)
    {
        movable = true;
        selectable = true;
    }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override { return PieceArt::playing("gameobject_" + std::to_string(type), "cur"); }
};

}

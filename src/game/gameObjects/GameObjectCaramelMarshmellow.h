/*
 * Sets the rules and art of a piece that can be moved and selected, and that bombs and matches
 * beside it hit whatever their kind.
 */
#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Milk flows out of it.
class GameObjectCaramelMarshmellow : public GameObject {
public:
    GameObjectCaramelMarshmellow() : GameObject(GameObjectType::MARSHMALLOW_CARAMEL)
    {
        movable = true;
        selectable = true;
    }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    // The art has a fixed name, not one built from `type`.
    Ref<Clip> getContent() override { return PieceArt::playing("fog_puzzle"); }
};

}

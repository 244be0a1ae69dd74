#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// A match beside it turns it into a chip of its colour.
class GameObjectSugarCookie : public GameObject {
public:
    GameObjectSugarCookie() : GameObject(GameObjectType::SUGAR_COOKIE)
    {
        movable = true;
        selectable = true;
    }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    bool isDestroyed() const override { return isUpdated; }

    // It has turned.
    bool isUpdated = false;

    Ref<Clip> getContent() override
    {
        return PieceArt::fromRandomFrame("gameobject_" + std::to_string(type), "cur");
    }
};

}

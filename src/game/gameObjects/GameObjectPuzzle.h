/*
 * A piece that starts out movable and selectable, reacts to any match beside it and to bombs,
 * can't be shaken, and shows one stopped picture named after its type id, gameobject_1000.
 */
#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// One hit destroys it.
class GameObjectPuzzle : public GameObject {
public:
    GameObjectPuzzle() : GameObject(GameObjectType::PUZZLE)
    {
        movable = true;
        selectable = true;
    }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override { return PieceArt::still("gameobject_" + std::to_string(type)); }
};

}

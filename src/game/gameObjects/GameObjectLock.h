#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// A stone that falls. Its state is the level.
class GameObjectLock : public GameObject {
public:
    explicit GameObjectLock(int level) : GameObject(GameObjectType::LOCK)
    {
        state = level;
        movable = true;
        selectable = true;
    }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    void onChangeState(int value) override;
    Ref<Clip> getContent() override { return PieceArt::still("gameobject_121", labelOf(state)); }

private:
    // Each label starts with the look of a level and leads to the next.
    static std::string labelOf(int level) { return "anim_" + std::to_string(4 - level); }
};

}

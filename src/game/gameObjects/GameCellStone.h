#pragma once

#include "game/gameObjects/GameCellObject.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

// Loses a level with each piece that is destroyed over it. Its state is the level.
class GameCellStone : public GameCellObject {
public:
    explicit GameCellStone(int level) : GameCellObject(GameObjectType::STONE_CELL) { state = level; }

    // Obstacles take the hit for it.
    static bool isHitThrough(const GameObject& gameObject);
    bool isDestroyWithMainObject(const GameObject& gameObject) const override
    {
        return isHitThrough(gameObject);
    }
    Ref<Clip> getContent() override;
    // What leaves the cell; the ground doesn't.
    Ref<Clip> getSlab() const;
};

}

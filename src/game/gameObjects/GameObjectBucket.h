#pragma once

#include "game/gameObjects/GameObject.h"
#include "staticData/levels/LevelObjectGroup.h"

namespace quenbrook {

// Covers four cells. Once in a move it fills by a level, and a full one pours over other pieces.
class GameObjectBucket : public GameObject {
public:
    // How many pieces it turns into its own kind.
    static constexpr int GENERATED_OBJECTS_COUNT = 4;

    explicit GameObjectBucket(int capacity);

    // One more level, from 1 for an empty bucket.
    void fill();
    bool isMaxState() const { return state > maxState; }
    // After it has poured.
    void resetState();

    // What it pours, or none.
    void setAvailableGroup(int id);
    LevelObjectGroup* getAvailableGroup() const { return group.get(); }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override;

private:
    const int maxState;
    Ref<LevelObjectGroup> group;
};

}

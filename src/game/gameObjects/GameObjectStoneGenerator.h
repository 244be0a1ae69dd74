#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// Covers four cells and gives a stone with each hit. It never leaves.
class GameObjectStoneGenerator : public GameObject {
public:
    explicit GameObjectStoneGenerator(int state);

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    void redraw() override;
    void onChangeState(int value) override;
    Ref<Clip> getContent() override;
};

}

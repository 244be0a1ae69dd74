#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// Covers four cells and gives a piece with each hit. Its state is how many are left; 0 is such a piece.
class GameObjectPlateWithChoco : public GameObject {
public:
    static constexpr int MAX_STATE = 8;

    explicit GameObjectPlateWithChoco(int state = MAX_STATE);

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    void redraw() override;
    void onChangeState(int value) override;
    Ref<Clip> getContent() override;
};

}

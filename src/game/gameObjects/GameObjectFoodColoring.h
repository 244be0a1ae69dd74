#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// Filled by matches beside it, it dyes all pieces of another colour in its own.
class GameObjectFoodColoring : public GameObject {
public:
    explicit GameObjectFoodColoring(int color);

    int getColor() const { return color; }
    int getMaxState() const { return 2; }
    bool isMaxState() const { return state == getMaxState(); }

    bool isNearActivate(const GameObject&) const override { return true; }
    void redraw() override;
    void onChangeState(int value) override;
    Ref<Clip> getContent() override;

private:
    int color;
};

}

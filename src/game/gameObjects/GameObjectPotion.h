#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

// Drinks the chips of its colour that come to stand on it. When it is full, the next one sets it off.
class GameObjectPotion : public GameObject {
public:
    explicit GameObjectPotion(int color) : GameObject(GameObjectType::POTION), color(color) {}

    int getColor() const { return color; }
    int getMaxState() const { return 2; }

    bool canBeShaked(const GameCell&) const override { return false; }
    void redraw() override;
    void onChangeState(int value) override;
    Ref<Clip> getContent() override;

private:
    int color;
};

}

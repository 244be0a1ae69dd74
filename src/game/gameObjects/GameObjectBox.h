#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

// Becomes a line bomb when a chip of its colour comes to stand on it.
class GameObjectBox : public GameObject {
public:
    explicit GameObjectBox(int color) : GameObject(GameObjectType::BOX), color(color) {}

    int getColor() const { return color; }

    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override;

private:
    int color;
};

}

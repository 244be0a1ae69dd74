#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

class GameFieldMatrix;

// A move that was left after a win, on its way to explode.
class GameObjectBoomStar : public GameObject {
public:
    explicit GameObjectBoomStar(int color) : GameObject(GameObjectType::BOOM_STAR), color(color)
    {
        movable = true;
    }

    int getColor() const { return color; }
    // Around it, and around all other stars that it reaches.
    GameObjects getBoomDestroyObjects(const GameFieldMatrix& matrix) const;

    bool isCanBeDestroyedByBomb(int) const override { return true; }
    Ref<Clip> getContent() override;
    void onMoveDown() override {}
    void onBoom(const Position&) override {}
    void playHint() override {}

private:
    void collect(GameObjects& pieces, const GameFieldMatrix& matrix) const;

    int color;
};

}

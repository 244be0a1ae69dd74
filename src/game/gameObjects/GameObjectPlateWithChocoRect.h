#pragma once

#include "game/GameConst.h"
#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// Covers two cells and gives a piece with each hit. Its state is how many are left.
class GameObjectPlateWithChocoRect : public GameObject {
public:
    static constexpr int MAX_STATE = 6;

    // Width and height as digits.
    explicit GameObjectPlateWithChocoRect(int size);

    int getWidth() const { return width; }
    int getHeight() const { return height; }
    // From its own cell.
    std::vector<GameConst::Step> getCellsSlave() const;

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    void redraw() override;
    void onChangeState(int value) override;
    Ref<Clip> getContent() override;

private:
    int width;
    int height;
};

}

#pragma once

#include "game/gameObjects/BoostOnly.h"
#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// Two halves, each cleared by a match of its colour beside it.
class GameDualColorObject : public GameObject {
public:
    // Both colours as digits. 0 is a cleared half.
    explicit GameDualColorObject(int state);

    int getColor1() const { return color1; }
    int getColor2() const { return color2; }
    // Whether a half was cleared.
    bool onColorActivate(int color);
    bool isComplete() const { return color1 == 0 && color2 == 0; }
    // The one that a boost clears, or 0.
    int getRandomColor() const { return color1 != 0 ? color1 : color2; }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int combinationType) const override { return isSingleBoost(combinationType); }
    bool canBeShaked(const GameCell&) const override { return false; }

    void redraw() override;
    void onChangeState(int) override { redrawColors(); }
    Ref<Clip> getContent() override;

private:
    void redrawColors();

    int color1;
    int color2;
};

}

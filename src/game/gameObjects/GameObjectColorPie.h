#pragma once

#include "game/gameObjects/BoostOnly.h"
#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// Wants a match of each of its colours beside it, then clears the board.
class GameObjectColorPie : public GameObject {
public:
    // With six colours or, by its type, with five.
    explicit GameObjectColorPie(int type);

    bool onColorActivate(int color);
    bool isColorActivated(int color) const;
    // Those that it still wants.
    const std::vector<int>& getColors() const { return colors; }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int combinationType) const override { return isSingleBoost(combinationType); }
    bool canBeShaked(const GameCell&) const override { return false; }

    void redraw() override;
    void onChangeState(int) override { redrawColors(); }
    Ref<Clip> getContent() override;

private:
    void redrawColors();

    std::vector<int> colors;
};

}

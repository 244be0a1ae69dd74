#pragma once

#include "game/gameObjects/BoostOnly.h"
#include "game/gameObjects/GameObject.h"
#include <map>

namespace quenbrook {

class ClipAnim;
class GameFieldMatrix;

// Wants a match of each of its three colours beside it, then blasts what lies around.
class GameObjectColorPie3 : public GameObject {
public:
    // The colours as digits.
    explicit GameObjectColorPie3(int state);
    ~GameObjectColorPie3() override;

    bool onColorActivate(int color);
    bool isColorActivated(int color) const;
    const std::vector<int>& getColors() const { return colors; }
    GameObjects getDestroyObjects(const GameFieldMatrix& matrix, const Position& position) const;

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int combinationType) const override { return isSingleBoost(combinationType); }
    bool canBeShaked(const GameCell&) const override { return false; }

    void onChangeState(int) override { redrawColors(); }
    Ref<Clip> getContent() override;

private:
    void redrawColors();

    std::vector<int> colors;
    // By colour.
    std::multimap<int, Ref<ClipAnim>> slices;
};

}

#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Each hit turns it over, and each second one gives a sun. Its state is the side, or 0 for what it gave.
class GameObjectSunMoon : public GameObject {
public:
    GameObjectSunMoon() : GameObject(GameObjectType::SUN_MOON) { state = 2; }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    void redraw() override;
    void onChangeState(int value) override;
    Ref<Clip> getContent() override { return PieceArt::playing(state == 0 ? "gameobject_1021" : "day"); }
};

}

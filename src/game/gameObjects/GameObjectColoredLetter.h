#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// A match of its colour beside it takes the colour off, any further one destroys it.
class GameObjectColoredLetter : public GameObject {
public:
    explicit GameObjectColoredLetter(int color);

    // 0 when it is off.
    int getColor() const { return color; }
    void removeColor();

    bool isNearActivate(const GameObject& nearObject) const override;
    Ref<Clip> getContent() override;

private:
    int color;
    Ref<Clip> colorClip;
};

}

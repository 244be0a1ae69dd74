#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// Stands for an id of which nobody knows the kind.
class GameObjectUnknown : public GameObject {
public:
    GameObjectUnknown() : GameObject(-999) {}

    Ref<Clip> getContent() override;
};

}

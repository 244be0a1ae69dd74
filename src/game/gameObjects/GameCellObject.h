#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// A piece under the main piece of a cell.
class GameCellObject : public GameObject {
public:
    using GameObject::GameObject;

    // Whether it loses a level when the main piece over it is destroyed.
    virtual bool isDestroyWithMainObject(const GameObject& gameObject) const { return false; }
};

}

#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// A piece over the main piece of a cell, which it holds fast.
class GameTopObject : public GameObject {
public:
    using GameObject::GameObject;
};

}

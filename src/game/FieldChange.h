#pragma once

#include "game/gameObjects/GameObject.h"

#include <vector>

namespace quenbrook {

// A player's request to swap two pieces: the one touched first, then the one it changes places with.
class FieldChange {
public:
    void addSwaped(GameObject& first, GameObject& second) { swaped = {Ref(&first), Ref(&second)}; }
    // Empty before the first `addSwaped`.
    const GameObjects& getSwaped() const { return swaped; }

private:
    GameObjects swaped;
};

}

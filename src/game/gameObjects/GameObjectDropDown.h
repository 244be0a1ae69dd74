/*
 * Makes a piece that can be moved and selected but not shaken, drawn under the name that Season
 * gives for its type.
 */
#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"
#include "global/Season.h"

namespace quenbrook {

// Falls down to a collector cell. Nothing destroys it.
class GameObjectDropDown : public GameObject {
public:
    GameObjectDropDown() : GameObject(GameObjectType::DROP_DOWN)
    {
        movable = true;
        selectable = true;
    }

    bool canBeShaked(const GameCell&) const override { return false; }
    // Season is asked for the name each time the content is built.
    Ref<Clip> getContent() override { return PieceArt::fromRandomFrame(Season::getChipAnimName(type)); }
};

}

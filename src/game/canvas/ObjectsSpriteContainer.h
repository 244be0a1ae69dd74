#pragma once

#include "game/cells/GameCell.h"

namespace quenbrook {

// Layer of the main pieces and of what covers them.
class ObjectsSpriteContainer : public Sprite, public IFinalizable {
public:
    void free() override { removeFromParent(true); }

    // What covers the cell stays above the piece.
    void addObject(const GameCell& cell, GameObject& piece, bool bottom = false);
    void addTopObject(const GameCell& cell, GameObject& object);
};

}

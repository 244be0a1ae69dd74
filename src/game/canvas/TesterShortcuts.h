#pragma once

#include "game/cells/GameCell.h"

namespace quenbrook {

class GameFieldCanvas;
class TouchEvent;

// What testers may do to a piece: with the control key it takes the next colour, with the shift key it turns
// into the next special.
class TesterShortcuts {
public:
    explicit TesterShortcuts(GameFieldCanvas& canvas) : canvas(canvas) {}

    // Whether the press was one.
    bool apply(GameCell& cell, const TouchEvent& event);

private:
    void changeColor(GameCell& cell);
    void changeBomb(GameCell& cell);
    Ref<GameObject> nextBomb(const GameObject* piece) const;

    GameFieldCanvas& canvas;
    int lastColor = 1;
};

}

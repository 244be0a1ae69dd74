#pragma once

#include "core/GameLoad.h"
#include "game/gameObjects/GameCellObject.h"

namespace quenbrook {

class Monster;

// A hidden target under the board: a rectangle of cells whose top left one holds it.
class GameFindObject : public GameCellObject {
public:
    // Whose level is played, or none: its picture is what lies hidden.
    inline static const PerLoad<Monster*> curMonster;

    // Width and height as digits; one cell when there are none.
    explicit GameFindObject(int size);

    int getCellWidth() const { return state / 10; }
    int getCellHeight() const { return state % 10; }
    static Ref<Clip> getIcon(int size);

    Ref<Clip> getContent() override { return getIcon(state); }
};

}

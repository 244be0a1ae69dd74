#pragma once

#include "game/gameObjects/GameCellObject.h"

namespace quenbrook {

// A hidden target under the board: a rectangle of cells whose top left one holds it.
class GameFindObject : public GameCellObject {
public:
    using GameCellObject::GameCellObject;
};

}

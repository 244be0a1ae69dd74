#pragma once

#include "game/gameObjects/GameCellObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Marks a cell where drop-down pieces are collected.
class GameCellDropDownCollector : public GameCellObject {
public:
    GameCellDropDownCollector() : GameCellObject(GameObjectType::DROP_DOWN_COLLECTOR) {}

    Ref<Clip> getContent() override { return PieceArt::still("drop_down_collector"); }
};

}

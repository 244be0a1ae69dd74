#pragma once

#include "game/gameObjects/GameCellObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Cracks the chip on it at the end of a turn.
class GameCellObjectBreaker : public GameCellObject {
public:
    GameCellObjectBreaker() : GameCellObject(GameObjectType::OBJECT_CELL_BREAKER) {}

    Ref<Clip> getContent() override { return PieceArt::playing("gameobject_" + std::to_string(type), "cur"); }
};

}

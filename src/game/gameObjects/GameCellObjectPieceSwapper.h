#pragma once

#include "game/gameObjects/GameCellObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// With each turn its piece moves on to the next one of the same colour.
class GameCellObjectPieceSwapper : public GameCellObject {
public:
    explicit GameCellObjectPieceSwapper(int color)
        : GameCellObject(GameObjectType::PIECE_SWAPPER), color(color)
    {
    }

    const int color;

    Ref<Clip> getContent() override
    {
        return PieceArt::still("gameobject_" + std::to_string(GameObjectType::PIECE_SWAPPER + color), "cur");
    }
};

}

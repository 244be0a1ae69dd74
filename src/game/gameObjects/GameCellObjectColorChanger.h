#pragma once

#include "game/gameObjects/GameCellObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Gives the piece on it another colour with each turn.
class GameCellObjectColorChanger : public GameCellObject {
public:
    GameCellObjectColorChanger() : GameCellObject(GameObjectType::COLOR_CHANGER) {}

    Ref<Clip> getContent() override
    {
        return PieceArt::fromRandomFrame("gameobject_" + std::to_string(type));
    }
};

}

#pragma once

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObject.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Takes the next hit for the piece under it.
class GameTopObjectCage : public GameTopObject {
public:
    GameTopObjectCage() : GameTopObject(GameObjectType::CAGE) {}

    Ref<Clip> getContent() override { return PieceArt::still("gameobject_" + std::to_string(type)); }
};

}

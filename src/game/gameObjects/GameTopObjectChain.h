#pragma once

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObject.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Keeps the piece under it out of matches, and breaks with any match beside it.
class GameTopObjectChain : public GameTopObject {
public:
    GameTopObjectChain() : GameTopObject(GameObjectType::TOP_OBJECT_CHAIN) {}

    bool isNearActivate(const GameObject&) const override { return true; }
    Ref<Clip> getContent() override { return PieceArt::still("gameobject_" + std::to_string(type), "st_0"); }
};

}

/*
 * A top piece that adds to its base just its type id and the pooled idle animation
 * gameobject_3006, which is left playing.
 */
#pragma once

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObject.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Gets a new piece whenever it is empty.
class GameTopObjectDisplayCase : public GameTopObject {
public:
    GameTopObjectDisplayCase() : GameTopObject(GameObjectType::DISPLAY_CASE) {}

    Ref<Clip> getContent() override { return PieceArt::playing("gameobject_" + std::to_string(type)); }
};

}

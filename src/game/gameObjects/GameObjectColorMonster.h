/*
 * Keeps the type at RABBIT for each colour, while the name of its art adds the colour to that
 * number, so that the colours differ in their clips.
 */
#pragma once

#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Climbs a cell with each turn and leaves at the top.
class GameObjectColorMonster : public GameColorObject {
public:
    explicit GameObjectColorMonster(int color) : GameColorObject(color) { type = GameObjectType::RABBIT; }

    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override
    {
        return PieceArt::enteringOutOfStep("gameobject_" +
                                           std::to_string(GameObjectType::RABBIT + getColor()));
    }
};

}

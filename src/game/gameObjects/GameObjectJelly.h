/*
 * Holds a coloured piece that stays in place and answers to neighbours of its own colour only. The
 * type is JELLY for each colour, so the colour is kept apart and is added to the type just for the
 * name of the art.
 */
#pragma once

#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// A match of its colour beside it or a blast destroys it.
class GameObjectJelly : public GameObject {
public:
    explicit GameObjectJelly(int color) : GameObject(GameObjectType::JELLY), color(color) {}

    int getColor() const { return color; }

    bool isNearActivate(const GameObject& nearObject) const override
    {
        // A neighbour that is no GameColorObject gives null here and does not count.
        auto* colored = dynamic_cast<const GameColorObject*>(&nearObject);
        return colored && colored->getColor() == color;
    }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    Ref<Clip> getContent() override
    {
        return PieceArt::still("gameobject_" + std::to_string(GameObjectType::JELLY + color));
    }

private:
    int color;
};

}

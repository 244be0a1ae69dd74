#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// Pieces that are hit together, the reason for it, and the piece around which it happens. A piece that
// covers several cells stands in the list once for each cell that is hit.
class Combination : public Counted {
public:
    Combination(GameObjects objects, Ref<GameObject> mainObject, int type)
        : type(type), mainObject(std::move(mainObject)), objects(std::move(objects))
    {
    }

    // A code of `CombinationType`.
    int getType() const { return type; }
    // It need not be in the list.
    GameObject* getMainObject() const { return mainObject.get(); }
    // The list itself: the destruction wave takes out what a cage has saved.
    GameObjects& getObjects() { return objects; }
    const GameObjects& getObjects() const { return objects; }
    // Squared distance in cells.
    double getLengthFromMain(const GameObject& object) const
    {
        return Position::getGameDistanceQuad(*mainObject->getPosition(), *object.getPosition());
    }

private:
    int type;
    Ref<GameObject> mainObject;
    GameObjects objects;
};

using Combinations = std::vector<Ref<Combination>>;

}

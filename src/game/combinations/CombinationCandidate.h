#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// A possible move: a piece, its right-hand or lower neighbour, and the run that their swap would make.
class CombinationCandidate {
public:
    CombinationCandidate(Ref<GameObject> object1, Ref<GameObject> object2, GameObjects line)
        : object1(std::move(object1)), object2(std::move(object2)), line(std::move(line))
    {
    }

    GameObject* getObject1() const { return object1.get(); }
    GameObject* getObject2() const { return object2.get(); }
    // For a pair of specials the two themselves.
    const GameObjects& getLine() const { return line; }

private:
    Ref<GameObject> object1;
    Ref<GameObject> object2;
    GameObjects line;
};

}

#pragma once

#include "game/combinations/Combination.h"

#include <algorithm>

namespace quenbrook {

// A piece destroyed by a combination. The turn driver makes these records, since it knows the score.
class ObjectDestroyInfo {
public:
    // `swaped` is the player's pair when the wave follows a swap, else empty.
    ObjectDestroyInfo(Ref<GameObject> gameObject, Ref<Combination> combination, GameObjects swaped = {})
        : gameObject(std::move(gameObject)), combination(std::move(combination)), swaped(std::move(swaped))
    {
    }

    GameObject* getGameObject() const { return gameObject.get(); }
    Combination* getCombination() const { return combination.get(); }
    const GameObjects& getSwaped() const { return swaped; }
    int getScore() const { return score; }
    void setScore(int value) { score = value; }
    bool isMainObject() const { return combination->getMainObject() == gameObject.get(); }
    bool isSwapedObject() const
    {
        return std::find(swaped.begin(), swaped.end(), gameObject) != swaped.end();
    }

private:
    Ref<GameObject> gameObject;
    Ref<Combination> combination;
    GameObjects swaped;
    int score = 0;
};

using DestroyInfos = std::vector<ObjectDestroyInfo>;

}

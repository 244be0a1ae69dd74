/*
 * Narrows the inherited blast to the four cells that share a side with it, under a combination
 * code of its own.
 */
#pragma once

#include "game/gameObjects/GameObjectColorBomb9.h"

namespace quenbrook {

// Takes its four neighbours. It goes off by itself.
class GameObjectColorBomb9Mini : public GameObjectColorBomb9 {
public:
    using GameObjectColorBomb9::GameObjectColorBomb9;

    int getCombinationType() const override { return CombinationType::BOMB_RAINBOW_9_MINI; }

protected:
    std::span<const GameConst::Step> getMask() const override
    {
        // Static, because the returned span only points at it.
        static constexpr GameConst::Step NEIGHBOURS[] = {{0, -1}, {-1, 0}, {1, 0}, {0, 1}};
        return NEIGHBOURS;
    }
};

}

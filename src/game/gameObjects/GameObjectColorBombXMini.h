#pragma once

#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectColorLineBomb.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

// Takes its diagonal neighbours. It goes off by itself.
class GameObjectColorBombXMini : public GameObjectColorLineBomb {
public:
    explicit GameObjectColorBombXMini(int color)
        : GameObjectColorLineBomb(color, GameObjectType::BOMB_X, "bomb_x_")
    {
    }

    GameObjects getDestroyObjects(const GameFieldMatrix& matrix, const Position& position) const override;
    int getCombinationType() const override { return CombinationType::BOMB_RAINBOW_X_MINI; }
    // It never wears the skin of the diamond offer.
    Ref<Clip> getContent() override;
};

}

/*
 * Sets up the diagonal bomb with its type, art prefix and code.
 */
#pragma once

#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectColorLineBomb.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

// Takes both diagonals through its cell.
class GameObjectColorBombX : public GameObjectColorLineBomb {
public:
    // The base class adds the colour to the prefix, so colour 3 asks for the art `bomb_x_3`.
    explicit GameObjectColorBombX(int color)
        : GameObjectColorLineBomb(color, GameObjectType::BOMB_X, "bomb_x_")
    {
    }

    GameObjects getDestroyObjects(const GameFieldMatrix& matrix, const Position& position) const override;
    int getCombinationType() const override { return CombinationType::BOMB_X; }
};

}

/*
 * Sets up the row bomb with its type, art prefix and code.
 */
#pragma once

#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectColorLineBomb.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

// Takes its whole row.
class GameObjectColorBombRow : public GameObjectColorLineBomb {
public:
    // The column bomb has the type BOMB_LINE too, so `getType` can't tell them apart;
    // `getCombinationType` can.
    explicit GameObjectColorBombRow(int color)
        : GameObjectColorLineBomb(color, GameObjectType::BOMB_LINE, "bomb_h_")
    {
    }

    GameObjects getDestroyObjects(const GameFieldMatrix& matrix, const Position& position) const override;
    int getCombinationType() const override { return CombinationType::BOMB_ROW; }
};

}

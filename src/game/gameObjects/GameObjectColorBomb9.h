/*
 * Blasts a fixed set of offsets around the given cell. The mask and the code are both read through
 * virtual methods, so a subclass changes the blast by overriding just those.
 */
#pragma once

#include "game/combinations/BlastSets.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectColorLineBomb.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

// Takes a diamond of pieces around it.
class GameObjectColorBomb9 : public GameObjectColorLineBomb {
public:
    explicit GameObjectColorBomb9(int color) : GameObjectColorLineBomb(color, GameObjectType::BOMB, "bomb_9_")
    {
    }

    GameObjects getDestroyObjects(const GameFieldMatrix& matrix, const Position& position) const override
    {
        return BlastSets::atOffsets(matrix, position, getMask(), getCombinationType());
    }
    int getCombinationType() const override { return CombinationType::BOMB_9; }

protected:
    // A span doesn't own its steps, so an override must return an array that outlives the call.
    virtual std::span<const GameConst::Step> getMask() const { return BlastSets::DIAMOND_2; }
};

}

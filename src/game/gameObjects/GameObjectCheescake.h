#pragma once

#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectColorLineBomb.h"

namespace quenbrook {

// Its blast is a ray, whose direction turns by an eighth with each turn.
class GameObjectCheescake : public GameObjectColorLineBomb {
public:
    static constexpr int DIRECTIONS_COUNT = 8;

    // From 1, up, clockwise to 8; 0 for any.
    GameObjectCheescake(int color, int state);

    GameObjects getDestroyObjects(const GameFieldMatrix& matrix, const Position& position) const override;
    int getCombinationType() const override { return CombinationType::BOMB_COL; }

    void incState() { state = state % DIRECTIONS_COUNT + 1; }
    // Turns the art to the present direction.
    void updateState();

    Ref<Clip> getContent() override;

private:
    double getRotation() const;
};

}

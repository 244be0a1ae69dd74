#pragma once

#include "game/combinations/Combination.h"
#include "game/logic/LogicOperation.h"

namespace quenbrook {

class GameCell;

// Finds the obstacles that react to the matches of a wave beside them.
class LogicNearActivate : public LogicOperation {
public:
    LogicNearActivate(GameFieldCanvas& gameField, const Combinations& combinations, const GameObjects& swaped)
        : LogicOperation(gameField), combinations(combinations), swaped(swaped)
    {
    }

    LogicOperationResult run() override;
    // In the order found. Plates and buckets stand there once for each of their cells.
    const GameObjects& getNearActivate() const { return nearObjects; }

private:
    void collectAround(const GameObject& centre);
    void list(const GameCell& cell);

    const Combinations& combinations;
    const GameObjects& swaped;
    std::vector<GameCell*> cells;
    GameObjects nearObjects;
};

}

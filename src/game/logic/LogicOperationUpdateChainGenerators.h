#pragma once

#include "game/cells/GameCell.h"
#include "game/logic/TurnOperation.h"
#include <map>

namespace quenbrook {

// Chains come from generators that were hit, along the lines of others, and from cells.
class LogicOperationUpdateChainGenerators : public TurnOperation {
public:
    explicit LogicOperationUpdateChainGenerators(GameFieldCanvas& gameField) : TurnOperation(gameField) {}

    LogicOperationResult run() override;
    struct Chained {
        Ref<GameObject> generator;
        std::vector<Ref<GameCell>> cells;
    };
    const std::vector<Chained>& getAddedObjects() const { return addedObjects; }

    // It was hit.
    void addChainGenerator(GameObject& generator);
    void onRemoveChain(const GameObject& chain);
    void onTurnFinish() override;

private:
    bool updateChainGenerators();
    bool updateLineGenerators();
    bool updateCellChainGenerators();
    std::vector<Ref<GameCell>> chainLine(const GameObject& generator) const;
    void replaceWornOut(GameObject& generator) const;

    int turnFinishedForLineGenerators = 0;
    std::vector<Chained> addedObjects;
    // Turns since the last attempt of each cell; none before the first.
    std::map<const GameObject*, int> turnFinishedForCellGenerators;
    GameObjects lastChangedChainGenerators;
};

}

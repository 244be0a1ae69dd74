#pragma once

#include "game/gameObjects/GameObjectCageGenerator.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/logic/TurnOperation.h"

namespace quenbrook {

class GameCell;

// With each third turn one of the generators puts a cage over a piece in line with it.
class LogicOperationUpdateCageGenerators : public TurnOperation {
public:
    explicit LogicOperationUpdateCageGenerators(GameFieldCanvas& gameField) : TurnOperation(gameField) {}

    LogicOperationResult run() override;
    struct Throw {
        Ref<GameObjectCageGenerator> generator;
        Ref<GameTopObjectCage> cage;
    };
    // Of this turn, one at most.
    const std::vector<Throw>& getAddedObjects() const { return addedObjects; }

    void onTurnFinish() override;
    void resetTurnFinished() { turnFinished = 0; }

private:
    GameCell* getTarget(const GameObject& generator) const;

    int turnFinished = 0;
    std::vector<Throw> addedObjects;
};

}

#pragma once

#include "game/gameObjects/GameObjectFogGenerator.h"
#include "game/logic/TurnOperation.h"
#include "game/logic/info/ObjectDestroyInfo.h"

namespace quenbrook {

// Milk flows over one piece beside it, unless some was destroyed in this turn.
class LogicOperationUpdateMilk : public TurnOperation {
public:
    explicit LogicOperationUpdateMilk(GameFieldCanvas& gameField) : TurnOperation(gameField) {}

    LogicOperationResult run() override;
    const GameObjects& getAddedObjects() const { return addedObjects; }
    const DestroyInfos& getDestroyed() const { return destroyed; }
    // From which it came, or none.
    GameObjectFogGenerator* getMovedGenerator() const { return movedGenerator.get(); }
    void onTurnFinish() override;

private:
    GameObjects feedFromGenerator();
    GameObjects frontierOf(const GameObject& generator) const;
    GameObjects besideMilk() const;
    void eat(GameObject& victim);

    Ref<GameObjectFogGenerator> movedGenerator;
    int turnFinished = 0;
    GameObjects addedObjects;
    DestroyInfos destroyed;
};

}

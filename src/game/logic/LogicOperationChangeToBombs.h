#pragma once

#include "game/logic/LogicOperation.h"
#include "game/logic/info/ObjectDestroyInfo.h"

namespace quenbrook {

// A colour bomb with another special: every piece of the other's colour becomes a small special of that kind,
// which goes off by itself in a later wave.
class LogicOperationChangeToBombs : public LogicOperation {
public:
    LogicOperationChangeToBombs(GameFieldCanvas& gameField, Combination& combination)
        : LogicOperation(gameField), combination(combination)
    {
    }

    LogicOperationResult run() override;
    const GameObjects& getAddedObjects() const { return addedObjects; }
    const DestroyInfos& getDestroyed() const { return destroyed; }

private:
    Ref<GameObject> newBomb(int color) const;

    Combination& combination;
    GameObjects addedObjects;
    DestroyInfos destroyed;
};

}

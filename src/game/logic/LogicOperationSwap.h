#pragma once

#include "game/gameObjects/GameObject.h"
#include "game/logic/LogicOperation.h"

namespace quenbrook {

// The player's swap. It stays when it makes a match or a pair of specials, else the pieces go back.
class LogicOperationSwap : public LogicOperation {
public:
    // The one touched first, then the other.
    LogicOperationSwap(GameFieldCanvas& gameField, GameObjects objects)
        : LogicOperation(gameField), objects(std::move(objects))
    {
    }

    const GameObjects& getObjects() const { return objects; }

    // NONE when they are no neighbours or a wall parts them.
    LogicOperationResult run() override;

private:
    bool canSwap() const;
    void exchange();

    GameObjects objects;
};

}

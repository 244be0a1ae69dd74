/*
 * Advances the state of each cheesecake in the matrix, once until updated is cleared, and lists
 * the changes until the turn ends.
 */
#include "game/logic/LogicOperationUpdateCheesecakes.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/gameObjects/GameObjectCheescake.h"

namespace quenbrook {

LogicOperationResult LogicOperationUpdateCheesecakes::run()
{
    if (std::exchange(updated, true))
        return finish(false);
    for (const Ref<GameObject>& cheesecake : gameField.getMatrix()->getAllCheesecakes()) {
        static_cast<GameObjectCheescake&>(*cheesecake).incState();
        // Read after incState(), so the entry holds the new state.
        changed.push_back({cheesecake, cheesecake->getState(), nullptr});
    }
    return finish(!changed.empty());
}

void LogicOperationUpdateCheesecakes::onTurnFinish()
{
    TurnOperation::onTurnFinish();
    changed.clear();
}

}

#include "game/logic/LogicOperationUpdateTimerBombs.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "staticData/items/Item.h"

namespace quenbrook {

LogicOperationResult LogicOperationUpdateTimerBombs::run()
{
    if (updated)
        return result = LogicOperationResult::NONE;
    const GameObjects& bombs = gameField.getMatrix()->getAllTimeBombs();
    for (const Ref<GameObject>& piece : bombs) {
        const auto& bomb = static_cast<const GameObjectTimerBomb&>(*piece);
        if (bomb.isJustAdded())
            continue;
        changedTimerBombs.push_back({piece, bomb.getTime() - 1, nullptr});
        boom |= bomb.getTime() == 1;
    }
    return result = bombs.empty() ? LogicOperationResult::NONE : LogicOperationResult::SUCCESS;
}

LogicOperationResult LogicOperationUpdateTimerBombs::onTimerBoostUse(const Item& item)
{
    boom = false;
    return addToAll(item.getValue());
}

LogicOperationResult LogicOperationUpdateTimerBombs::addToAll(int moves)
{
    const GameObjects& bombs = gameField.getMatrix()->getAllTimeBombs();
    for (const Ref<GameObject>& bomb : bombs)
        changedTimerBombs.push_back(
            {bomb, static_cast<GameObjectTimerBomb&>(*bomb).getTime() + moves, nullptr});
    return result = bombs.empty() ? LogicOperationResult::NONE : LogicOperationResult::SUCCESS;
}

void LogicOperationUpdateTimerBombs::onTurnFinish()
{
    updated = false;
    boom = false;
    changedTimerBombs.clear();
    for (const Ref<GameObject>& bomb : gameField.getMatrix()->getAllTimeBombs())
        static_cast<GameObjectTimerBomb&>(*bomb).onTurnFinish();
}

}

#include "game/logic/LogicOperationUpdateObjectBreakers.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

LogicOperationResult LogicOperationUpdateObjectBreakers::run()
{
    bool hasChanged = false;
    for (const Ref<GameObject>& breaker : gameField.getMatrix()->getAllObjectBreakers()) {
        GameObject* piece = gameField.getMatrix()->getObjectOnPosition(breaker->getPosition());
        if (!piece || !GameObjectType::isCommon(piece->getType()))
            continue;
        auto& chip = static_cast<GameColorObject&>(*piece);
        if (chip.isBroken())
            continue;
        hasChanged = true;
        chip.setBroken(true);
        chip.redrawBroken();
    }
    return finish(hasChanged);
}

}

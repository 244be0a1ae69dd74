/*
 * Copies the recorded counters into the bombs at once, without tween or callback, so the caller
 * can go on directly.
 */
#include "game/canvas/GameFieldAnimationUpdateTimerBombs.h"

#include "game/gameObjects/GameObjectTimerBomb.h"
#include "game/logic/LogicOperationUpdateTimerBombs.h"

namespace quenbrook {

void GameFieldAnimationUpdateTimerBombs::run(const LogicOperationUpdateTimerBombs& step)
{
    for (const ObjectChangeState& change : step.getChangedTimerBombs())
        static_cast<GameObjectTimerBomb&>(*change.object).setTime(change.state);
}

}

#include "game/canvas/GameFieldUpdateColorChangers.h"

#include "game/logic/LogicOperationUpdateColorChangers.h"
#include "platform/tween/DelayedCalls.h"

namespace quenbrook {

namespace {

// As long as the old look of a piece takes to fade into the new.
constexpr double FADE_TIME = 0.3;

}

void GameFieldUpdateColorChangers::run(const LogicOperationUpdateColorChangers& step, Callback<> onComplete)
{
    for (const ObjectChangeColor& change : step.getChangedColors())
        change.object->setColor(change.color);
    after(FADE_TIME, std::move(onComplete));
}

}

#include "game/canvas/GameFieldUpdateRabbits.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/logic/LogicOperationUpdateRabbits.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

constexpr double FADE_TIME = 0.3;

}

void GameFieldUpdateRabbits::run(const LogicOperationUpdateRabbits& step, Callback<> onComplete)
{
    for (const ObjectAddedInfo& info : step.getAdded().getAll()) {
        GameObject& piece = *info.getGameObject();
        canvas.getObjectsContent().addObject(*canvas.getMatrix()->getCellOnPosition(piece.getPosition()),
                                             piece);
    }
    for (const ObjectDestroyInfo& info : step.getDestroyed()) {
        GameObject* piece = info.getGameObject();
        tween(piece, FADE_TIME).alpha(0).scale(0).onComplete(Callback(piece, &GameObject::free)).start();
    }
    after(step.getDestroyed().empty() ? 0 : FADE_TIME, std::move(onComplete));
}

}

#include "game/canvas/GameFieldUpdateMilk.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectFogGenerator.h"
#include "game/logic/LogicOperationUpdateMilk.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

constexpr double GENERATOR_TIME = 1.5;
constexpr double FADE_TIME = 0.3;

}

void GameFieldUpdateMilk::run(const LogicOperationUpdateMilk& step)
{
    if (step.getAddedObjects().empty())
        return;
    const Position target = *step.getAddedObjects().front()->getPosition();
    GameObjectFogGenerator* generator = step.getMovedGenerator();
    const bool isPoured = generator && generator->move(target);

    auto flow = [&canvas = canvas, milk = step.getAddedObjects(), eaten = step.getDestroyed()] {
        for (const Ref<GameObject>& drop : milk)
            canvas.getObjectsContent().addObject(*canvas.getMatrix()->getCellOnPosition(drop->getPosition()),
                                                 *drop);
        for (const ObjectDestroyInfo& info : eaten) {
            GameObject* piece = info.getGameObject();
            tween(piece, FADE_TIME).alpha(0).onComplete(Callback(piece, &GameObject::free)).start();
        }
    };
    after(isPoured ? GENERATOR_TIME : 0, Callback(&canvas, flow));
}

}

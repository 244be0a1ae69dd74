#include "game/canvas/GameFieldUpdateCageGenerators.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectCageGenerator.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/logic/LogicOperationUpdateCageGenerators.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

constexpr double START_DELAY = 0.35;
constexpr double FLIGHT_TIME = 0.5;

}

void GameFieldUpdateCageGenerators::run(const LogicOperationUpdateCageGenerators& step)
{
    for (const auto& [generator, cage] : step.getAddedObjects()) {
        const GameCell& cell = *canvas.getMatrix()->getCellOnPosition(cage->getPosition());
        canvas.getObjectsContent().addTopObject(cell, *cage);
        const Point target = cell.getPosition().getXY();
        cage->setScale(0);
        cage->moveTo({generator->x(), generator->y()});
        tween(cage, FLIGHT_TIME)
            .x(target.x)
            .y(target.y)
            .scale(1)
            .delay(START_DELAY)
            .onComplete(Callback(&canvas, [hold = canvas.hold()]() mutable { hold.release(); }))
            .start();
        generator->activate();
    }
}

}

#include "game/canvas/GameFieldUpdateChainGenerators.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectChainLineGenerator.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/logic/LogicOperationUpdateChainGenerators.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

constexpr double GROWTH_TIME = 0.5;
// A line generator fires first; then the chains come one after the other along its line.
constexpr double FIRING_TIME = 1;
constexpr double TIME_PER_CELL = 0.1;

double delayOf(const GameObject& generator, const GameCell& cell)
{
    if (generator.getType() == GameObjectType::CHAIN_GENERATOR_CELL)
        return 0;
    return FIRING_TIME +
           TIME_PER_CELL * Position::getGameDistance(*generator.getPosition(), cell.getPosition());
}

}

void GameFieldUpdateChainGenerators::run(const LogicOperationUpdateChainGenerators& step)
{
    for (const auto& [generator, cells] : step.getAddedObjects()) {
        for (const Ref<GameCell>& cell : cells) {
            GameTopObject* chain = cell->getTopObject();
            if (!chain)
                continue;
            chain->setScale(0);
            tween(chain, GROWTH_TIME).scale(1).delay(delayOf(*generator, *cell)).start();
            canvas.getObjectsContent().addTopObject(*cell, *chain);
        }
        if (auto* line = dynamic_cast<GameObjectChainLineGenerator*>(generator.get()))
            line->activate();
    }
}

}

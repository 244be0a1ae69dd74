#include "game/canvas/GameFieldUpdateChainGenerators.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectChainLineGenerator.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/logic/LogicOperationUpdateChainGenerators.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

// Seconds
struct Growth {
    double delay;
    double time;
};

// A line generator fires first; then the chains come one after the other along its line.
constexpr double FIRING_TIME = 1;
constexpr double TIME_PER_CELL = 0.1;

Growth growthOf(const GameObject& generator, const GameCell& cell)
{
    switch (generator.getType()) {
    case GameObjectType::BAKED_ALASKA:
        return {0, 0.3};
    case GameObjectType::CHAIN_GENERATOR_CELL:
        return {0, 0.5};
    default:
        return {FIRING_TIME +
                    TIME_PER_CELL * Position::getGameDistance(*generator.getPosition(), cell.getPosition()),
                0.5};
    }
}

}

void GameFieldUpdateChainGenerators::run(const LogicOperationUpdateChainGenerators& step)
{
    for (const auto& [generator, cells] : step.getAddedObjects()) {
        for (const Ref<GameCell>& cell : cells) {
            GameTopObject* chain = cell->getTopObject();
            if (!chain)
                continue;
            const Growth growth = growthOf(*generator, *cell);
            chain->setScale(0);
            tween(chain, growth.time).scale(1).delay(growth.delay).start();
            canvas.getObjectsContent().addTopObject(*cell, *chain);
        }
        if (auto* line = dynamic_cast<GameObjectChainLineGenerator*>(generator.get()))
            line->activate();
    }
}

}

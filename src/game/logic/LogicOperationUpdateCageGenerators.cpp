/*
 * Puts a cage on one piece in line with a randomly picked generator, at intervals counted in
 * finished turns. run() collects one target for each generator through getTarget(), picks a pair
 * and records the cage in addedObjects. onTurnFinish() empties that list and advances the count.
 */
#include "game/logic/LogicOperationUpdateCageGenerators.h"

#include "game/GameConst.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/gameObjects/GameColorObject.h"
#include "platform/base/Random.h"

namespace quenbrook {

namespace {

// Finished turns needed: with a count from 0 the first try is in the fourth turn, the next in the
// seventh.
constexpr int PERIOD = 3;

}

LogicOperationResult LogicOperationUpdateCageGenerators::run()
{
    const GameObjects& generators = gameField.getMatrix()->getAllCageGenerators();
    if (std::exchange(updated, true) || generators.empty() || turnFinished < PERIOD)
        return finish(false);
    // Reset before the search, so a try that finds no target also starts the wait again.
    turnFinished = 0;
    std::vector<std::pair<Ref<GameObject>, GameCell*>> candidates;
    for (const Ref<GameObject>& generator : generators)
        if (GameCell* target = getTarget(*generator))
            candidates.push_back({generator, target});
    const auto [generator, cell] = Random::current().pick(candidates);
    // Listed targets are never null, so a null cell here means that there were no candidates.
    if (!cell)
        return finish(false);

    Ref<GameTopObjectCage> cage = make<GameTopObjectCage>();
    cage->redraw();
    cage->setPosition(cell->getPosition());
    cell->setTopObject(cage);
    addedObjects.push_back({Ref(static_cast<GameObjectCageGenerator*>(generator.get())), cage});
    return finish(true);
}

// Follows each direction up to a missing or empty cell and returns the first movable coloured
// piece. Other pieces on the way are passed over and do not block the line.
GameCell* LogicOperationUpdateCageGenerators::getTarget(const GameObject& generator) const
{
    for (const GameConst::Step& step : GameConst::NEAR_DIRECTIONS) {
        int x = generator.getPosition()->getGameX() + step.x;
        int y = generator.getPosition()->getGameY() + step.y;
        for (GameCell* cell = gameField.getMatrix()->getCell(x, y); cell && !cell->isEmpty();
             x += step.x, y += step.y, cell = gameField.getMatrix()->getCell(x, y))
            if (dynamic_cast<GameColorObject*>(cell->getObject()) && cell->getObject()->isMovable(cell))
                return cell;
    }
    return nullptr;
}

void LogicOperationUpdateCageGenerators::onTurnFinish()
{
    TurnOperation::onTurnFinish();
    addedObjects.clear();
    ++turnFinished;
}

}

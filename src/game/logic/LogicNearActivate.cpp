/*
 * Finds the reacting pieces beside a wave in two passes. collectAround first gathers the
 * neighbouring cells that react, each cell once however many centres touch it; list then turns
 * each cell into an entry of nearObjects. Going by cells lets a piece that covers several be
 * listed once for each one touched. Both lists grow and are not emptied by run, so each wave needs
 * an object of its own.
 */
#include "game/logic/LogicNearActivate.h"

#include "game/GameConst.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "game/gameObjects/GameObjectPlateWithChocoRect.h"
#include "game/gameObjects/GameTopObjectChain.h"
#include "otherutils/Utils.h"

namespace quenbrook {

namespace {

bool isListedForEachCell(const GameObject* piece)
{
    // Several cells can hold the same one of these. If two of its cells are touched it is listed
    // twice, where another piece would be listed once.
    return isAny<GameObjectPlateWithChoco, GameObjectPlateWithChocoRect, GameObjectBucket>(piece);
}

}

LogicOperationResult LogicNearActivate::run()
{
    for (const Ref<Combination>& combination : combinations) {
        // A blast has no neighbours of its own, but the swap that set it off has.
        const bool isMatch = CombinationType::isMatchCombination(combination->getType());
        // With no swapped pieces, a blast adds nothing here.
        for (const Ref<GameObject>& centre : isMatch ? combination->getObjects() : swaped)
            collectAround(*centre);
    }
    for (const GameCell* cell : cells)
        list(*cell);
    return result = nearObjects.empty() ? LogicOperationResult::NONE : LogicOperationResult::SUCCESS;
}

void LogicNearActivate::collectAround(const GameObject& centre)
{
    for (const GameConst::Step& step : GameConst::NEAR_DIRECTIONS) {
        GameCell* cell = gameField.getMatrix()->getCell(centre.getPosition()->getGameX() + step.x,
                                                        centre.getPosition()->getGameY() + step.y);
        auto reacts = [&centre](const GameObject* piece) { return piece && piece->isNearActivate(centre); };
        // One reacting layer is enough to take the cell. Which layer gets reported is decided
        // later in list, so the piece listed need not be the one that reacted.
        if (cell && (reacts(cell->getObject()) || reacts(cell->getTopObject())))
            Utils::addIfNotExists(cells, cell);
    }
}

void LogicNearActivate::list(const GameCell& cell)
{
    // A chain is tested first and shields the piece under it, which is left out even if it reacts
    // itself.
    if (dynamic_cast<GameTopObjectChain*>(cell.getTopObject()))
        Utils::addIfNotExists(nearObjects, Ref<GameObject>(cell.getTopObject()));
    else if (isListedForEachCell(cell.getObject()))
        nearObjects.push_back(Ref(cell.getObject()));
    else if (cell.getObject())
        Utils::addIfNotExists(nearObjects, Ref(cell.getObject()));
}

}

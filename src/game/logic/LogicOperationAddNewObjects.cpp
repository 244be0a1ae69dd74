/*
 * Fills the free cells below the level's sources. run works through the list from
 * getAvailableCells, which is complete before the first piece is set, lets objectFor choose what
 * comes, has the factory build it and records the arrival in added. movesAfterCollect lasts from
 * turn to turn and times the drop-down pieces, so onTurnFinish has to be called once a turn; it
 * also empties the records.
 */
#include "game/logic/LogicOperationAddNewObjects.h"

#include "core/Game.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameObjectType.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"

#include <algorithm>

namespace quenbrook {

LogicOperationResult LogicOperationAddNewObjects::run()
{
    result = LogicOperationResult::NONE;
    Level::SpawnQueue& queue = gameField.getObjectsFactory().getSpawnQueue();
    const LevelObject* palette = gameField.getController().getLevel()->getAvailableObjects();
    for (const Place& place : getAvailableCells()) {
        Ref<LevelObject> object(&objectFor(*place.cell));
        // Only an ordinary spawn draws on the queue. A due drop-down piece or the object used
        // after the finish leaves the queue for later cells.
        if (object == palette && !queue.empty()) {
            object = queue.front();
            queue.erase(queue.begin());
        }
        Ref<GameObject> piece =
            gameField.getObjectsFactory().of(nullptr, place.cell->getPosition(), object.get());
        // The cell stays free when nothing was built, but an object taken from the queue is used
        // up all the same.
        if (!piece)
            continue;
        place.cell->setObject(piece);
        added.addAdded(*piece, place.entry, place.cell);
        result = LogicOperationResult::SUCCESS;
    }
    return result;
}

GameCell* LogicOperationAddNewObjects::entryOf(GameCell& source) const
{
    const GameFieldMatrix& matrix = *gameField.getMatrix();
    GameCell* entry = &source;
    // Walks along the column past empty and invisible cells. With rows 0 and 1 invisible, a source
    // in row 0 gives row 2. If the lookup gives null, the source has no entry and fills nothing.
    for (int y = source.getPosition().getGameY() + 1; entry && (entry->isEmpty() || entry->isInvisible());
         ++y)
        entry = matrix.getCell(source.getPosition().getGameX(), y);
    return entry;
}

std::vector<LogicOperationAddNewObjects::Place>
LogicOperationAddNewObjects::getAvailableCells(bool onlyFirst) const
{
    const GameFieldMatrix& matrix = *gameField.getMatrix();
    std::vector<Place> places;
    for (GameCell* source : matrix.getGeneratorCells()) {
        GameCell* entry = entryOf(*source);
        GameCell* cell = entry;
        for (int direction = GameCell::ANY_DIRECTION; cell && cell->canMoveDownTo(direction); direction = 0) {
            // A source further up the column may lead here as well.
            if (std::ranges::find(places, cell, &Place::cell) != places.end())
                break;
            // Putting each cell in front reverses the walk: free rows 0, 1 and 2 end up as 2, 1,
            // 0, all with the same entry.
            places.insert(places.begin(), {cell, entry});
            // This is the entry of the first source with room, which is not the front of the full
            // list when more cells are free.
            if (onlyFirst)
                return places;
            const Position below = cell->getPosition().getBottom();
            cell = matrix.getCellOnPosition(below);
        }
    }
    return places;
}

LevelObject& LogicOperationAddNewObjects::objectFor(const GameCell& cell)
{
    const GameFieldController& controller = gameField.getController();
    const LevelObjects& registry = *Game::getStaticData()->getLevelObjects();
    if (isDropDownDue(cell)) {
        // Resetting at the spawn makes the next piece wait too: with an interval of 3, another
        // cell in the same run isn't due, as 3 > 0.
        movesAfterCollect = 0;
        return *registry.getById(GameObjectType::DROP_DOWN);
    }
    return controller.isFinished() ? *registry.getById(GameObjectType::COMMON)
                                   : *controller.getLevel()->getAvailableObjects();
}

bool LogicOperationAddNewObjects::isDropDownDue(const GameCell& cell) const
{
    constexpr int ID = GameObjectType::DROP_DOWN;
    const GameFieldController& controller = gameField.getController();
    const LevelDropDownSettings* settings = controller.getLevel()->getDropDownSettings();
    const ObjectCount* target = controller.getLevel()->getTargets().getNeedObjectById(ID);
    if (!settings || !target || !cell.isDropDownGenerator())
        return false;

    const int afterCollect = settings->getMovesSpawnAfterCollect();
    // A delay after collecting, when above 0, takes precedence over the interval.
    const bool byInterval = settings->getInterval() > 0 && afterCollect <= 0;
    // An interval of 3 is due once the counter is 3, but a delay of 3 already at 2, since 3 > 2 +
    // 1 is false. With both at 0 there is no wait, and only the counts below decide.
    if (byInterval ? settings->getInterval() > movesAfterCollect : afterCollect > movesAfterCollect + 1)
        return false;

    const int onBoard = static_cast<int>(gameField.getMatrix()->getAllDropDownObjects().size());
    // Pieces on the board, being collected and already collected all count, so that no more come
    // in than the target needs: with a target of 4, 2 + 1 + 1 stops the supply.
    const int all =
        onBoard + gameField.getCollectingCountById(ID) + controller.getStats()->getCollectedCountById(ID);
    // The limit on the board holds only without an interval; pieces that come by interval are
    // bound by the target alone.
    return all < target->getCount() && (byInterval || onBoard < settings->getMaxCount());
}

void LogicOperationAddNewObjects::onTurnFinish()
{
    // A turn without a user's move doesn't bring the next drop-down piece closer.
    if (gameField.getWasUserMove())
        ++movesAfterCollect;
    added.clear();
}

}

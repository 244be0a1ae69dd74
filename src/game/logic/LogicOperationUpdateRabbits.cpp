#include "game/logic/LogicOperationUpdateRabbits.h"

#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectColorMonster.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "platform/base/Random.h"

namespace quenbrook {

LogicOperationUpdateRabbits::LogicOperationUpdateRabbits(GameFieldCanvas& gameField)
    : LogicOperation(gameField),
      // Where the level says nothing of climbing, they stay where they are.
      wasTryMovedUp(!gameField.getController().getLevel()->getMoveUpSettings())
{
}

LogicOperationResult LogicOperationUpdateRabbits::run()
{
    // What an earlier run of this turn brought has been shown and may be gone by now.
    added.clear();
    destroyed.clear();
    bool hasChanged = false;
    resultMovedUp = false;
    if (!std::exchange(wasTryMovedUp, true)) {
        hasChanged = leaveAtTop();
        resultMovedUp = moveUp();
    }
    if (!resultMovedUp && !std::exchange(wasTryAddedNewMonster, true))
        hasChanged |= addNewMonster();
    return result = hasChanged || resultMovedUp ? LogicOperationResult::SUCCESS : LogicOperationResult::NONE;
}

bool LogicOperationUpdateRabbits::leaveAtTop()
{
    GameFieldMatrix& matrix = *gameField.getMatrix();
    bool hasLeft = false;
    const GameObjects monsters = matrix.getAllMonsters();
    for (const Ref<GameObject>& monster : monsters) {
        if (!matrix.isCellIsTop(*monster->getPosition()))
            continue;
        Ref<Combination> leaving =
            make<Combination>(GameObjects(), monster, CombinationType::MONSTER_DESTROY_ON_TOP);
        destroyed.push_back(gameField.getObjectDestroyInfo(*monster, *leaving));

        GameCell& cell = *matrix.getCellOnPosition(monster->getPosition());
        Ref<GameColorObject> chip = make<GameColorObject>(static_cast<GameColorObject&>(*monster).getColor());
        chip->setPosition(cell.getPosition());
        chip->redraw();
        cell.setObject(chip);
        added.addAdded(*chip, &cell, nullptr);
        hasLeft = true;
    }
    return hasLeft;
}

// From the top down, so that a monster under another that climbs can follow it.
bool LogicOperationUpdateRabbits::moveUp()
{
    std::vector<GameCell*> cells;
    for (const Ref<GameCell>& cell : gameField.getMatrix()->getCells())
        if (dynamic_cast<GameObjectColorMonster*>(cell->getObject()))
            cells.push_back(cell.get());
    bool hasMoved = false;
    for (GameCell* cell : cells)
        hasMoved |= climb(*cell);
    return hasMoved;
}

bool LogicOperationUpdateRabbits::climb(GameCell& cell)
{
    if (dynamic_cast<GameTopObjectCage*>(cell.getTopObject()))
        return false;
    const GameFieldMatrix& matrix = *gameField.getMatrix();
    const int x = cell.getPosition().getGameX();
    int y = cell.getPosition().getGameY() - 1;
    while (matrix.getCell(x, y) && (matrix.getCell(x, y)->isEmpty() || matrix.getCell(x, y)->isInvisible()))
        --y;
    GameCell* target = matrix.getCell(x, y);
    Ref<GameObject> other(target ? target->getObject() : nullptr);
    if (!other || !other->isMovable(target) || dynamic_cast<GameObjectColorMonster*>(other.get()))
        return false;

    Ref<GameObject> monster(cell.getObject());
    moveObjects.addMoved(*monster, cell, *target);
    moveObjects.addMoved(*other, *target, cell);
    target->moveObject(monster);
    cell.moveObject(other);
    monster->setPosition(target->getPosition());
    other->setPosition(cell.getPosition());
    return true;
}

bool LogicOperationUpdateRabbits::isMonsterDue() const
{
    const GameFieldController& controller = gameField.getController();
    const LevelMoveUpSettings* settings = controller.getLevel()->getMoveUpSettings();
    if (!settings ||
        gameField.getMatrix()->getObjectsCountById(GameObjectType::RABBIT) >= settings->getMaxCount() ||
        controller.getStats()->isTargetComplete(GameObjectType::RABBIT, gameField.getCollectingCount()))
        return false;
    const int period = settings->getMovesSpawnAfterCollect();
    return period == 0 || movesAfterLastSpawnMonster % period == 0;
}

bool LogicOperationUpdateRabbits::addNewMonster()
{
    if (!isMonsterDue())
        return false;
    std::vector<std::pair<GameCell*, LevelCell*>> candidates;
    for (const Ref<LevelCell>& source :
         gameField.getController().getLevel()->getMoveUpSettings()->getGenerateCells()) {
        GameCell* cell = gameField.getMatrix()->getCell(source->getX(), source->getY());
        if (cell && !dynamic_cast<GameObjectColorMonster*>(cell->getObject()))
            candidates.push_back({cell, source.get()});
    }
    const auto [cell, source] = Random::current().pick(candidates);
    Ref<GameObject> monster = cell ? gameField.getObjectsFactory().of(source, cell->getPosition()) : nullptr;
    if (!monster)
        return false;
    if (Ref<GameObject> old{cell->getObject()}) {
        Ref<Combination> change = make<Combination>(GameObjects(), old, CombinationType::MONSTER_CHANGE);
        destroyed.push_back(gameField.getObjectDestroyInfo(*old, *change));
    }
    cell->setObject(monster);
    added.addAdded(*monster, cell, nullptr);
    return true;
}

void LogicOperationUpdateRabbits::onTurnFinish()
{
    if (!gameField.getController().getLevel()->getMoveUpSettings())
        return;
    moveObjects.clear();
    added.clear();
    destroyed.clear();
    if (wasTryMovedUp)
        ++movesAfterLastSpawnMonster;
    wasTryMovedUp = false;
    wasTryAddedNewMonster = false;
}

}

/*
 * Fills empty cells under display cases with the object that the level names for that place. There
 * is no guard against repeated runs: a cell that has its piece is skipped, so another call fills
 * just those emptied since.
 */
#include "game/logic/LogicOperationUpdateDisplayCases.h"

#include "core/Game.h"
#include "game/GameFieldController.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"

namespace quenbrook {

LogicOperationResult LogicOperationUpdateDisplayCases::run()
{
    // Cleared first, or a run that fills nothing would still report an earlier success.
    result = LogicOperationResult::NONE;
    const Level& level = *gameField.getController().getLevel();
    for (const Ref<GameObject>& displayCase : gameField.getMatrix()->getAllTopObjectsDisplayCases()) {
        const Position& place = *displayCase->getPosition();
        GameCell& cell = *gameField.getMatrix()->getCellOnPosition(place);
        const int id = level.getCell(place.getGameX(), place.getGameY())->getIdGeneratedObject();
        LevelObject* object = Game::getStaticData()->getLevelObjects()->getById(id);
        // An id without a level object leaves the display case empty.
        if (cell.getObject() || !object)
            continue;
        Ref<GameObject> piece = gameField.getObjectsFactory().of(nullptr, place, object);
        if (!piece)
            continue;
        cell.setObject(piece);
        // The piece has to go into the sprite container as well as the cell.
        gameField.getObjectsContent().addObject(cell, *piece);
        result = LogicOperationResult::SUCCESS;
    }
    return result;
}

}

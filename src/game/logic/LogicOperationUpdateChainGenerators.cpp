/*
 * Chains pieces from three sources in turn: generators that were hit, generators that work along a
 * line, and generators that belong to a cell. run() calls one update method for each, and they all
 * add to addedObjects, which lasts until onTurnFinish(). Hits have to be reported through
 * addChainGenerator() before run(), as the end of the turn drops those left over. The line and
 * cell generators wait by turn counts that onTurnFinish() advances.
 */
#include "game/logic/LogicOperationUpdateChainGenerators.h"

#include "game/GameConst.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectChainGenerator.h"
#include "game/gameObjects/GameObjectChainLineGenerator.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameTopObjectChain.h"
#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

// Turns
constexpr int LINE_PERIOD = 4;
// An attempt in turn 1 sets the count to 0; it reads 3 in turn 4, when the next one is due.
constexpr int CELL_PERIOD = 3;

// The chain becomes the top object of the cell, and the piece beneath stays where it is.
void putChain(GameCell& cell)
{
    Ref<GameTopObjectChain> chain = make<GameTopObjectChain>();
    chain->redraw();
    chain->setPosition(cell.getPosition());
    cell.setTopObject(chain);
}

}

LogicOperationResult LogicOperationUpdateChainGenerators::run()
{
    if (std::exchange(updated, true))
        return finish(false);
    bool hasChanged = updateChainGenerators();
    // With |= each update runs whatever the earlier ones returned; || would skip the later ones
    // after a success. The order matters too: the line and cell updates leave out cells that have
    // just got a chain.
    hasChanged |= updateLineGenerators();
    hasChanged |= updateCellChainGenerators();
    return finish(hasChanged);
}

bool LogicOperationUpdateChainGenerators::updateChainGenerators()
{
    // Takes the list and leaves the member empty, so that a hit is handled once. The Refs in it
    // also keep each generator alive while replaceWornOut() takes it off its cell.
    const GameObjects hit = std::exchange(lastChangedChainGenerators, {});
    for (const Ref<GameObject>& generator : hit) {
        Chained chained{generator, {}};
        const Position& place = *generator->getPosition();
        for (const GameConst::Step& step : GameConst::NEAR_DIRECTIONS) {
            GameCell* cell =
                gameField.getMatrix()->getCell(place.getGameX() + step.x, place.getGameY() + step.y);
            if (!cell || !cell->getObject() || !cell->getObject()->isMovable(cell))
                continue;
            putChain(*cell);
            chained.cells.push_back(Ref(cell));
        }
        // The neighbours are chained first, so the last hit still has its effect before the
        // generator gives way.
        if (generator->getState() == 0)
            replaceWornOut(*generator);
        addedObjects.push_back(std::move(chained));
    }
    // A hit counts as a change even if no neighbour could be chained.
    return !hit.empty();
}

// Puts the held piece in the place of the generator. Nothing happens if it holds none or if its
// cell already has another object.
void LogicOperationUpdateChainGenerators::replaceWornOut(GameObject& generator) const
{
    const LevelObject* held = static_cast<GameObjectChainGenerator&>(generator).getGeneratedLevelObject();
    GameCell& cell = *gameField.getMatrix()->getCellOnPosition(generator.getPosition());
    if (!held || cell.getObject() != &generator)
        return;
    Ref<GameObject> piece = gameField.getObjectsFactory().getGameObjectByLevelObject(*held);
    piece->redraw();
    piece->setPosition(cell.getPosition());
    cell.setObject(piece);
    gameField.getObjectsContent().addObject(cell, *piece);
    // The new piece grows from nothing to full size.
    tween(piece, 0.3).scale(0, 1).start();
    generator.free();
}

bool LogicOperationUpdateChainGenerators::updateLineGenerators()
{
    const GameObjects& generators = gameField.getMatrix()->getAllChainGenerators();
    // Done before the period is checked, so the generators are told the count in the turns of
    // waiting as well.
    for (const Ref<GameObject>& generator : generators)
        generator->onChangeState(turnFinishedForLineGenerators);
    if (generators.empty() || turnFinishedForLineGenerators < LINE_PERIOD)
        return false;
    // Starts the wait anew even if no line gets a chain. Without generators this is not reached
    // and the count runs on, so one that appears later may act at once.
    turnFinishedForLineGenerators = 0;
    bool hasChained = false;
    for (const Ref<GameObject>& generator : generators) {
        addedObjects.push_back({generator, chainLine(*generator)});
        hasChained |= !addedObjects.back().cells.empty();
    }
    return hasChained;
}

// Walks outwards from the cell next to the generator, for getCellNum() cells at most. A missing
// cell, one without an object or an immovable piece ends the line, while a covered piece is only
// skipped. With a length of 4 over free, covered, free and no object, the cells at distances 1 and
// 3 are chained.
std::vector<Ref<GameCell>> LogicOperationUpdateChainGenerators::chainLine(const GameObject& generator) const
{
    const auto& line = static_cast<const GameObjectChainLineGenerator&>(generator);
    const GameConst::Step step = line.getDirectionVector();
    std::vector<Ref<GameCell>> cells;
    for (int distance = 1; distance <= line.getCellNum(); ++distance) {
        GameCell* cell = gameField.getMatrix()->getCell(line.getPosition()->getGameX() + step.x * distance,
                                                        line.getPosition()->getGameY() + step.y * distance);
        if (!cell || !cell->getObject())
            break;
        // What covers the piece already stays, whatever it is.
        if (cell->getTopObject())
            continue;
        if (!cell->getObject()->isMovable(nullptr))
            break;
        putChain(*cell);
        cells.push_back(Ref(cell));
    }
    return cells;
}

bool LogicOperationUpdateChainGenerators::updateCellChainGenerators()
{
    const GameObjects& generators = gameField.getMatrix()->getAllCellChainGenerators();
    if (generators.empty())
        return false;
    log("updateCellChainGenerators");
    bool hasChained = false;
    for (const Ref<GameObject>& generator : generators) {
        auto turns = turnFinishedForCellGenerators.find(generator.get());
        // A generator without an entry has not tried yet and may act at once.
        if (turns != turnFinishedForCellGenerators.end() && turns->second < CELL_PERIOD)
            continue;
        // Set before the cell is checked, so an attempt on an empty or covered cell also costs the
        // full wait.
        turnFinishedForCellGenerators[generator.get()] = 0;
        GameCell& cell = *gameField.getMatrix()->getCellOnPosition(generator->getPosition());
        if (!cell.getObject() || cell.getTopObject())
            continue;
        putChain(cell);
        addedObjects.push_back({generator, {Ref(&cell)}});
        hasChained = true;
    }
    return hasChained;
}

void LogicOperationUpdateChainGenerators::addChainGenerator(GameObject& generator)
{
    // Several hits before the next run() count as one.
    Utils::addIfNotExists(lastChangedChainGenerators, Ref(&generator));
}

// Restarts the wait of the generator in the cell that lost its chain. If the cell object has no
// entry, nothing changes.
void LogicOperationUpdateChainGenerators::onRemoveChain(const GameObject& chain)
{
    const GameCell* cell = gameField.getMatrix()->getCellOnPosition(chain.getPosition());
    auto turns = turnFinishedForCellGenerators.find(cell->getCellObject());
    if (turns != turnFinishedForCellGenerators.end())
        turns->second = 0;
}

void LogicOperationUpdateChainGenerators::onTurnFinish()
{
    TurnOperation::onTurnFinish();
    addedObjects.clear();
    // Hits that run() has not taken by now are dropped and do not carry over to the next turn.
    lastChangedChainGenerators.clear();
    ++turnFinishedForLineGenerators;
    for (auto& [generator, turns] : turnFinishedForCellGenerators)
        ++turns;
}

}

/*
 * Owns the grid of cells and answers questions about it. Pieces are also kept in registers by
 * class and in a count by type; the cell setters update both through onRemoveObject() and
 * onAddObject(), so getObjectsCountById() needs no scan of the board. Filling the board is left to
 * BoardGenerator, and the search for moves and matches to the CombinationFinder. Lookups outside
 * the grid give null.
 */
#include "game/cells/GameFieldMatrix.h"

#include "game/GameFieldController.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/cells/BoardGenerator.h"
#include "game/combinations/CombinationFinder.h"
#include "game/gameObjects/GameCellObjectBreaker.h"
#include "game/gameObjects/GameCellObjectChainGenerator.h"
#include "game/gameObjects/GameFindObject.h"
#include "game/gameObjects/GameObjectBox.h"
#include "game/gameObjects/GameObjectCageGenerator.h"
#include "game/gameObjects/GameObjectChainLineGenerator.h"
#include "game/gameObjects/GameObjectCheescake.h"
#include "game/gameObjects/GameObjectColorMonster.h"
#include "game/gameObjects/GameObjectDropDown.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectFogGenerator.h"
#include "game/gameObjects/GameObjectPotion.h"
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectDisplayCase.h"
#include "otherutils/Utils.h"
#include "platform/base/Random.h"

#include <algorithm>

namespace quenbrook {

GameFieldMatrix::GameFieldMatrix(GameFieldCanvas& gameField, int width, int height)
    : combinationFinder(std::make_unique<CombinationFinder>(*this)),
      width(width),
      height(height),
      gameField(gameField),
      cells(static_cast<size_t>(width * height))
{
}

// Defined where CombinationFinder is a complete type, which the unique_ptr needs in order to
// delete it.
GameFieldMatrix::~GameFieldMatrix() = default;

void GameFieldMatrix::free()
{
    // Each cell also drops its pointer to the board, so this changes no register.
    for (const Ref<GameCell>& cell : cells)
        if (cell)
            cell->free();
    // From here on getCell() gives null for every position, through its test for an empty grid.
    cells.clear();
}

void GameFieldMatrix::generate(GameObjectFactory& factory)
{
    BoardGenerator(*this, gameField, factory).generate();
}

const Level& GameFieldMatrix::getLevel() const
{
    return *getController().getLevel();
}

GameFieldController& GameFieldMatrix::getController() const
{
    return gameField.getController();
}

GameCell* GameFieldMatrix::getCell(int x, int y) const
{
    const bool isOnBoard = x >= 0 && x < width && y >= 0 && y < height && !cells.empty();
    // Columns lie one after another: with a height of 9, cell (2,3) is at 2 * 9 + 3 = 21.
    return isOnBoard ? cells[static_cast<size_t>(x * height + y)].get() : nullptr;
}

GameCell* GameFieldMatrix::getCellOnPosition(const std::optional<Position>& position) const
{
    return position ? getCell(position->getGameX(), position->getGameY()) : nullptr;
}

GameCell& GameFieldMatrix::setCell(Ref<GameCell> cell, const Position& position)
{
    // The position must lie on the board, as the index is used unchecked.
    Ref<GameCell>& place = cells[static_cast<size_t>(position.getGameX() * height + position.getGameY())];
    place = std::move(cell);
    return *place;
}

GameObject* GameFieldMatrix::getObject(int x, int y) const
{
    const GameCell* cell = getCell(x, y);
    return cell ? cell->getObject() : nullptr;
}

GameObject* GameFieldMatrix::getObjectOnPosition(const std::optional<Position>& position) const
{
    const GameCell* cell = getCellOnPosition(position);
    return cell ? cell->getObject() : nullptr;
}

GameCellObject* GameFieldMatrix::getCellObject(int x, int y) const
{
    const GameCell* cell = getCell(x, y);
    return cell ? cell->getCellObject() : nullptr;
}

// True when only holes and invisible cells lie above in the column, and so for every cell of row
// 0.
bool GameFieldMatrix::isCellIsTop(const Position& position) const
{
    for (int y = position.getGameY() - 1; y >= 0; --y) {
        const GameCell* cell = getCell(position.getGameX(), y);
        if (cell && !cell->isInvisible() && !cell->isEmpty())
            return false;
    }
    return true;
}

GameObject* GameFieldMatrix::getRandomObjectToChange() const
{
    // Gathers the common chips that have no top layer over them. It reads every cell of the grid,
    // so all of them must have been set.
    std::vector<GameObject*> chips;
    for (const Ref<GameCell>& cell : cells)
        if (GameObject* piece = cell->getObject())
            if (GameObjectType::isCommon(piece->getType()) && !cell->getTopObject())
                chips.push_back(piece);
    return Random::current().pick(chips);
}

GameCell* GameFieldMatrix::getPortalTo(const GameCell& fromCell) const
{
    // The map's keys are non-const pointers; the cast serves the lookup, and nothing is changed
    // through it.
    auto found = portals.find(const_cast<GameCell*>(&fromCell));
    return found == portals.end() ? nullptr : found->second;
}

std::optional<CombinationCandidate> GameFieldMatrix::findCandidate() const
{
    return combinationFinder->getCandidate();
}

Combinations GameFieldMatrix::findCombinations(const GameObjects* swapedObjects, bool onlyFirst) const
{
    return combinationFinder->find(swapedObjects ? *swapedObjects : GameObjects(), onlyFirst);
}

int GameFieldMatrix::getObjectsCountById(int objectId) const
{
    // Unlike operator[], find() works on a const map and adds no entry for a type that was merely
    // asked about.
    auto found = objectsCount.find(objectId);
    return found == objectsCount.end() ? 0 : found->second;
}

// Chooses by class and not by type, so a piece whose type changes still leaves the register it
// entered. The first match wins: a class derived from another one in this chain must be tested
// before it. Null means that the piece is only counted.
GameObjects* GameFieldMatrix::registerOf(const GameObject& object)
{
    if (dynamic_cast<const GameObjectColorMonster*>(&object))
        return &allMonsters;
    if (dynamic_cast<const GameObjectDropDown*>(&object))
        return &allDropDown;
    if (dynamic_cast<const GameObjectTimerBomb*>(&object))
        return &allTimeBombs;
    if (dynamic_cast<const GameObjectBox*>(&object))
        return &allBoxes;
    if (dynamic_cast<const GameObjectCheescake*>(&object))
        return &allCheesecakes;
    if (dynamic_cast<const GameObjectFog*>(&object))
        return &allMilk;
    if (dynamic_cast<const GameObjectFogGenerator*>(&object))
        return &allMilkGenerator;
    if (dynamic_cast<const GameFindObject*>(&object))
        return &allFindObjects;
    if (dynamic_cast<const GameCellObjectBreaker*>(&object))
        return &allObjectBreakers;
    if (dynamic_cast<const GameTopObjectDisplayCase*>(&object))
        return &allTopObjectsDisplayCase;
    if (dynamic_cast<const GameObjectPotion*>(&object))
        return &allPotions;
    if (dynamic_cast<const GameObjectCageGenerator*>(&object))
        return &allCageGenerators;
    if (dynamic_cast<const GameObjectChainLineGenerator*>(&object))
        return &allChainGenerators;
    if (dynamic_cast<const GameCellObjectChainGenerator*>(&object))
        return &allCellChainGenerators;
    return nullptr;
}

void GameFieldMatrix::onAddObject(GameObject* object)
{
    if (!object)
        return;
    ++objectsCount[object->getType()];
    if (GameObjects* pieces = registerOf(*object))
        pieces->push_back(Ref(object));
}

void GameFieldMatrix::onRemoveObject(GameObject* object)
{
    if (!object)
        return;
    // The caller must still hold the piece, as GameCell::replace() does, because its type is read
    // after the register has let go of it.
    if (GameObjects* pieces = registerOf(*object))
        Utils::removeFromArray(*pieces, Ref(object));
    // A recoloured chip leaves under another type than it came.
    int& count = objectsCount[object->getType()];
    // The count of the new type may be 0 already; the floor keeps it from going to -1.
    count = std::max(0, count - 1);
}

}

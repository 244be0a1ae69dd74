/*
 * Holds a level's grid, answers searches over it and decides which objects may come in. The grid
 * is stored by column, as matrix[x][y], and cellsWhere walks it column by column, each from the
 * top, so the lists built on it share that order. setAdditionObjects prepares the group that
 * getRandomLevelObject draws from together with the level's colours; both must be set before a
 * draw.
 */
#include "staticData/levels/Level.h"

#include "core/Game.h"
#include "game/gameObjects/GameObjectType.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/LevelObjects.h"

#include <algorithm>

namespace quenbrook {

namespace {

bool isPlaying(const LevelCell& cell)
{
    return cell.isPlaying();
}

}

Level::Level(int id) : id(id) {}

Level::~Level() = default;

// Negative sizes become 0. Shrinking cuts cells off at the right and the bottom, while growing
// makes blank cells only where there were none.
void Level::setSize(int newWidth, int newHeight)
{
    width = std::max(0, newWidth);
    height = std::max(0, newHeight);
    matrix.resize(static_cast<size_t>(width));
    for (int x = 0; x < width; ++x) {
        auto& column = matrix[static_cast<size_t>(x)];
        // A column just added has 0 cells and is filled from the top. Going from 9x9 to 10x8, the
        // first nine columns lose row 8 and column 9 gets eight new cells.
        const int present = static_cast<int>(column.size());
        column.resize(static_cast<size_t>(height));
        for (int y = present; y < height; ++y)
            column[static_cast<size_t>(y)] = make<LevelCell>(Value::record(), x, y);
    }
}

LevelCell* Level::getCell(int x, int y) const
{
    // Checks against the matrix and not against width, which starts at 9 while the matrix is still
    // empty. Negative values must be turned away before the casts to size_t.
    if (x < 0 || y < 0 || x >= static_cast<int>(matrix.size()))
        return nullptr;
    const auto& column = matrix[static_cast<size_t>(x)];
    return y < static_cast<int>(column.size()) ? column[static_cast<size_t>(y)].get() : nullptr;
}

void Level::setCell(int x, int y, Ref<LevelCell> cell)
{
    // A place outside the grid is ignored. The cell passed must not be null, since the searches
    // dereference every slot.
    if (getCell(x, y))
        matrix[static_cast<size_t>(x)][static_cast<size_t>(y)] = std::move(cell);
}

template <typename Test>
Level::Cells Level::cellsWhere(Test test) const
{
    Cells result;
    for (const auto& column : matrix)
        for (const Ref<LevelCell>& cell : column)
            if (test(*cell))
                result.push_back(cell);
    return result;
}

int Level::getFirstNotEmptyX() const
{
    // Here -1 means that nothing is found yet, and it is also the answer for a level without
    // playing cells.
    int first = -1;
    for (const Ref<LevelCell>& cell : cellsWhere(isPlaying))
        first = first < 0 ? cell->getX() : std::min(first, cell->getX());
    return first;
}

int Level::getLastNotEmptyX() const
{
    int last = -1;
    for (const Ref<LevelCell>& cell : cellsWhere(isPlaying))
        last = std::max(last, cell->getX());
    return last;
}

int Level::getFirstNotEmptyY() const
{
    int first = -1;
    for (const Ref<LevelCell>& cell : cellsWhere(isPlaying))
        first = first < 0 ? cell->getY() : std::min(first, cell->getY());
    return first;
}

int Level::getLastNotEmptyY() const
{
    int last = -1;
    for (const Ref<LevelCell>& cell : cellsWhere(isPlaying))
        last = std::max(last, cell->getY());
    return last;
}

int Level::getObjectsCount(int id) const
{
    // For the two stone kinds the state is the number of layers: stones with states 3 and 1 count
    // as 4. Objects of other kinds count 1 each. The top layer is not counted.
    auto countOf = [id](const LevelObject* object, int layeredId) {
        if (!object || object->getId() != id)
            return 0;
        return id == layeredId ? object->getState() : 1;
    };
    int count = 0;
    for (const auto& column : matrix)
        for (const Ref<LevelCell>& cell : column)
            count += countOf(cell->getCellLevelObject(), GameObjectType::STONE_CELL) +
                     countOf(cell->getLevelObject(), GameObjectType::STONE);
    return count;
}

Level::Cells Level::getDropDownGeneratorCells() const
{
    return cellsWhere([](const LevelCell& cell) { return cell.isDropDownGenerator(); });
}

Level::Cells Level::getDropDownCollectorsCells() const
{
    return cellsWhere([](const LevelCell& cell) { return cell.isDropDownCollector(); });
}

Level::Cells Level::getMonsterGeneratedCells() const
{
    return cellsWhere([](const LevelCell& cell) { return cell.isMonsterGenerator(); });
}

std::map<int, Level::Cells> Level::getAllPortals() const
{
    std::map<int, Cells> result;
    for (const Ref<LevelCell>& cell :
         cellsWhere([](const LevelCell& cell) { return cell.getPortal().has_value(); }))
        result[cell->getPortal()->getId()].push_back(cell);
    // Both ends of a pair land in the list of their shared id in grid order, so the entry need not
    // come first; tell them apart by type.
    return result;
}

std::map<const LevelCell*, LevelCellWalls> Level::getAllWalls() const
{
    std::map<const LevelCell*, LevelCellWalls> result;
    for (const Ref<LevelCell>& cell :
         cellsWhere([](const LevelCell& cell) { return cell.getWalls().has_value(); })) {
        for (int direction : cell->getWalls()->getAllWalls()) {
            // A RIGHT wall (1) on cell (2, 3) also puts a LEFT wall (3) on cell (3, 3). At the
            // edge there is no neighbour, so only the cell's own side is marked. Sides are bits,
            // so a wall recorded on both cells still counts once.
            result[cell.get()].addWall(direction);
            const LevelCellWalls::Offset offset = LevelCellWalls::DELTA_DIRECTIONS[direction];
            if (const LevelCell* neighbour = getCell(cell->getX() + offset.x, cell->getY() + offset.y))
                result[neighbour].addWall(LevelCellWalls::Invert(direction));
        }
    }
    return result;
}

void Level::setAdditionObjects(const LevelObjectGroup& group)
{
    const LevelObjects& registry = *Game::getStaticData()->getLevelObjects();
    Ref<LevelObject> common(registry.getById(GameObjectType::COMMON));
    // Without additions the common object itself becomes the source of draws, with no group around
    // it.
    if (group.getObjects().empty()) {
        additionObjects = nullptr;
        availableObjects = common;
        return;
    }
    // The group may be the level's present one.
    Ref<LevelObjectGroup> available = make<LevelObjectGroup>();
    // Both groups are filled aside and stored only after the loop, because replacing
    // additionObjects earlier could free the group that is being walked.
    Ref<LevelObjectGroup> additional = make<LevelObjectGroup>();
    available->addObject(common);
    for (const Ref<LevelObject>& member : group.getObjects()) {
        const LevelObject* registered = registry.getById(member->getId());
        if (!registered)
            continue;
        // The registry's object is shared, so state and probability are set on a copy; otherwise
        // they would change for every user of that kind.
        Ref<LevelObject> own = registered->copy();
        own->applyState(member->getState());
        own->setProbability(member->getProbability());
        additional->addObject(own);
        available->addObject(own);
    }
    additionObjects = additional;
    availableObjects = available;
}

LevelObject* Level::getRandomLevelObject(const LevelObject::Objects* excluded,
                                         const GameFieldMatrix* board) const
{
    return availableObjects->get(*colors, excluded, board);
}

void Level::setDropDownSettings(std::unique_ptr<LevelDropDownSettings> value)
{
    dropDownSettings = std::move(value);
}

std::vector<Ref<Item>> Level::getAllBoostsSort() const
{
    const std::vector<Ref<Item>> order = Game::getStaticData()->getItems()->getLevelBoosts();
    // The place in the panel's order serves as the sort key. Boosts not in it get -1, less than
    // the first place 0, and the stable sort keeps several of them in their given order.
    auto place = [&](const Ref<Item>& boost) {
        auto found = std::find(order.begin(), order.end(), boost);
        return found == order.end() ? -1 : static_cast<int>(found - order.begin());
    };
    std::vector<Ref<Item>> result = boostAvailable;
    std::stable_sort(result.begin(), result.end(), [&](const Ref<Item>& first, const Ref<Item>& second) {
        return place(first) < place(second);
    });
    return result;
}

}

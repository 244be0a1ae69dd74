/*
 * Holds the layers of one square and keeps the board's registers in step with them. The setters
 * share replace(), which reports the old piece as removed and the new one as added. After free()
 * there is no board to report to, and a setter changes just the layer.
 */
#include "game/cells/GameCell.h"

#include "game/cells/GameFieldMatrix.h"
#include "game/gameObjects/GameFindObject.h"
#include "staticData/levels/LevelCell.h"

namespace quenbrook {

GameCell::GameCell(GameFieldMatrix& matrix, const Position& position, const LevelCell& levelCell)
    : position(position),
      objectGenerator(levelCell.isObjectGenerator()),
      dropDownCollector(levelCell.isDropDownCollector()),
      dropDownGenerator(levelCell.isDropDownGenerator()),
      invisible(levelCell.isInvisible()),
      empty(levelCell.isEmpty()),
      matrix(&matrix),
      beltType(levelCell.getBeltType())
{
}

void GameCell::free()
{
    for (GameObject* piece :
         std::initializer_list<GameObject*>{object.get(), cellObject.get(), topObject.get()})
        if (piece)
            piece->free();
    object = nullptr;
    cellObject = nullptr;
    topObject = nullptr;
    matrix = nullptr;
}

template <typename Layer, typename Piece>
void GameCell::replace(Layer& layer, Piece value)
{
    Layer old = std::exchange(layer, std::move(value));
    if (!matrix)
        return;
    // Removal comes first, so setting the same piece again leaves it registered once. `old` keeps
    // the replaced piece alive until the board has dealt with it; either side may be null.
    matrix->onRemoveObject(old.get());
    matrix->onAddObject(layer.get());
}

void GameCell::setObject(Ref<GameObject> value)
{
    replace(object, std::move(value));
}

void GameCell::setCellObject(Ref<GameCellObject> value)
{
    replace(cellObject, std::move(value));
}

void GameCell::setTopObject(Ref<GameTopObject> value)
{
    replace(topObject, std::move(value));
}

void GameCell::setFindObject(Ref<GameFindObject> value)
{
    replace(findObject, std::move(value));
}

bool GameCell::canMoveDownTo(int direction) const
{
    if (invisible || empty || object || topObject)
        return false;
    // ANY_DIRECTION is -2 and has to be caught here, or the sign test below would take it for a
    // step to the left.
    if (direction == ANY_DIRECTION || !walls)
        return true;
    if (direction == 0)
        return !walls->isWall(LevelCellWalls::TOP);
    // Coming down to the left, it enters over the right side.
    return !walls->isWall(direction < 0 ? LevelCellWalls::RIGHT : LevelCellWalls::LEFT);
}

std::string GameCell::toString() const
{
    return std::to_string(position.getGameX()) + ":" + std::to_string(position.getGameY()) + " | object=[" +
           (object ? object->toString() : "empty") + "]";
}

}

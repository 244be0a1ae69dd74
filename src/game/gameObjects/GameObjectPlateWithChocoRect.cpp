/*
 * Reads the plate's size from two digits and uses it for the cells covered and the name of the
 * art. The state is apart from the size and starts at MAX_STATE.
 */
#include "game/gameObjects/GameObjectPlateWithChocoRect.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

GameObjectPlateWithChocoRect::GameObjectPlateWithChocoRect(int size)
    : GameObject(GameObjectType::BROWNIE_PLATE_RECT_MASTER),
      width(getColorsFromStr(size, 2)[0]),
      height(getColorsFromStr(size, 2)[1])
{
    state = MAX_STATE;
}

std::vector<GameConst::Step> GameObjectPlateWithChocoRect::getCellsSlave() const
{
    // Size 12 is 1 wide and 2 high, so the other cell is one step along y. Sizes other than 12 and
    // 21 add no cell.
    if (width == 1 && height == 2)
        return {{0, 1}};
    if (width == 2 && height == 1)
        return {{1, 0}};
    return {};
}

void GameObjectPlateWithChocoRect::redraw()
{
    GameObject::redraw();
    onChangeState(state);
}

void GameObjectPlateWithChocoRect::onChangeState(int value)
{
    PieceArt::showRest(content.get(), value, MAX_STATE);
}

Ref<Clip> GameObjectPlateWithChocoRect::getContent()
{
    return PieceArt::laidOut("gameobject_3025_" + std::to_string(width) + std::to_string(height));
}

}

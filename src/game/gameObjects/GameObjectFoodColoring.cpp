/*
 * Shows how far the piece is filled, by leading its clip from the level below to the current one.
 */
#include "game/gameObjects/GameObjectFoodColoring.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

#include <algorithm>

namespace quenbrook {

GameObjectFoodColoring::GameObjectFoodColoring(int color)
    : GameObject(GameObjectType::FOOD_COLORING), color(color)
{
    movable = true;
    selectable = true;
}

void GameObjectFoodColoring::redraw()
{
    GameObject::redraw();
    onChangeState(state);
}

void GameObjectFoodColoring::onChangeState(int value)
{
    // State 0 gives 0 to 0 and state 2 gives 1 to 2; the upper end stays at 2 beyond that.
    PieceArt::showLevel(content.get(), std::max(0, value - 1), std::min(value, getMaxState()));
}

Ref<Clip> GameObjectFoodColoring::getContent()
{
    return PieceArt::playing("gameobject_" + std::to_string(GameObjectType::FOOD_COLORING + color), "st_0");
}

}

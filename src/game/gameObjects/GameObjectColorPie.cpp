/*
 * Tracks the colours still wanted in one list: a match takes its colour out, and a colour missing
 * from the list counts as activated. onColorActivate only edits the list; the slices follow when
 * the state changes or the piece is redrawn.
 */
#include "game/gameObjects/GameObjectColorPie.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"
#include "otherutils/Utils.h"

#include <algorithm>

namespace quenbrook {

GameObjectColorPie::GameObjectColorPie(int type) : GameObject(type), colors{1, 2, 3, 4, 5, 6}
{
    // The five-colour type starts without blue, so blue counts as activated and its slice shows
    // from the outset.
    if (type != GameObjectType::COLOR_PIE_6)
        std::erase(colors, GameObjectType::COLOR_BLUE);
    state = static_cast<int>(colors.size());
}

bool GameObjectColorPie::onColorActivate(int color)
{
    return std::erase(colors, color) > 0;
}

bool GameObjectColorPie::isColorActivated(int color) const
{
    return !Utils::contains(colors, color);
}

void GameObjectColorPie::redraw()
{
    GameObject::redraw();
    redrawColors();
}

void GameObjectColorPie::redrawColors()
{
    auto* clip = dynamic_cast<ClipAnim*>(content.get());
    for (int color = 1; clip && color <= GameObjectType::COLOR_YELLOW; ++color)
        if (DisplayObject* slice = clip->getBoneContent("object_" + std::to_string(color)))
            slice->setAlpha(isColorActivated(color) ? 1 : 0);
}

Ref<Clip> GameObjectColorPie::getContent()
{
    return PieceArt::playing("gameobject_" + std::to_string(GameObjectType::COLOR_PIE_6));
}

}

#include "game/canvas/TopSpriteContainer.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "game/canvas/BoardPlaces.h"
#include "game/cells/GameFieldMatrix.h"
#include "global/logs/Log.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

// A wall between two cells stands on both: it is drawn from the left or upper one.
bool isWallOf(const GameCell& cell, int side)
{
    const Position& place = cell.getPosition();
    const bool isDrawnElsewhere = (side == LevelCellWalls::TOP && place.getGameY() > 0) ||
                                  (side == LevelCellWalls::LEFT && place.getGameX() > 0);
    return cell.getWalls() && cell.getWalls()->isWall(side) && !isDrawnElsewhere;
}

}

void TopSpriteContainer::onMade()
{
    Sprite::onMade();
    drawPortals();
    drawWalls();
}

void TopSpriteContainer::add(const std::string& anim, const std::string& label, const Position& position,
                             bool isStill)
{
    Ref<ClipAnimCached> clip = $animCache(anim, {}, label);
    if (!clip)
        return;
    if (isStill)
        clip->stop();
    clip->moveTo(centerOf(position));
    addChild(clip);
}

void TopSpriteContainer::drawPortals()
{
    for (const auto& [from, to] : matrix.getPortals()) {
        add("portal_1", "in", from->getPosition(), false);
        add("portal_1", "out", to->getPosition(), false);
    }
}

void TopSpriteContainer::drawWalls()
{
    int count = 0;
    for (const Ref<GameCell>& cell : matrix.getCells())
        for (int side = 0; side < 4; ++side) {
            if (!isWallOf(*cell, side))
                continue;
            add("wall_" + std::to_string(side), "idle", cell->getPosition(), true);
            ++count;
        }
    log("wallsDrawCount: " + std::to_string(count));
}

}

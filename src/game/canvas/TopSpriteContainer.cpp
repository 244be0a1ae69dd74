#include "game/canvas/TopSpriteContainer.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "game/canvas/BoardPlaces.h"
#include "game/cells/GameFieldMatrix.h"
#include "global/logs/Log.h"
#include "swfParser/Builders.h"

namespace quenbrook {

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
    for (int x = 0; x < matrix.getWidth(); ++x)
        for (int y = 0; y < matrix.getHeight(); ++y) {
            const GameCell* cell = matrix.getCell(x, y);
            if (!cell || !cell->getWalls())
                continue;
            for (int side = 0; side < 4; ++side) {
                // A wall between two cells stands on both: it is drawn from the left or upper one.
                const bool isDrawnElsewhere =
                    (side == LevelCellWalls::TOP && y > 0) || (side == LevelCellWalls::LEFT && x > 0);
                if (!cell->getWalls()->isWall(side) || isDrawnElsewhere)
                    continue;
                add("wall_" + std::to_string(side), "idle", cell->getPosition(), true);
                ++count;
            }
        }
    log("wallsDrawCount: " + std::to_string(count));
}

}

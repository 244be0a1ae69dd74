/*
 * Chooses what may come out of a hat: one group for levels without portals and a smaller one for
 * levels with them. Both are built from the static data and shared by all hats.
 */
#include "game/gameObjects/GameObjectColorHat.h"

#include "core/Game.h"
#include "game/gameObjects/PieceArt.h"
#include "staticData/StaticData.h"
#include "staticData/levels/Level.h"
#include "staticData/levels/LevelObjects.h"

namespace quenbrook {

namespace {

Ref<LevelObjectGroup> groupOf(std::initializer_list<int> ids)
{
    Ref<LevelObjectGroup> group = make<LevelObjectGroup>();
    for (int id : ids) {
        // Each id must exist in the static data, as the result is used without a check. The copy
        // keeps the change of probability out of the shared entry.
        Ref<LevelObject> object = Game::getStaticData()->getLevelObjects()->getById(id)->copy();
        // The same value for each, so none is favoured by its weight.
        object->setProbability(1);
        group->addObject(object);
    }
    return group;
}

const PerRun<Ref<LevelObjectGroup>> plainGroup{[] {
    return groupOf({GameObjectType::BOMB_COLUMN, GameObjectType::BOMB_ROW, GameObjectType::BOMB_X,
                    GameObjectType::COMMON, GameObjectType::JELLY, GameObjectType::PUZZLE,
                    GameObjectType::RAINBOW, GameObjectType::STONE});
}};
// The plain group without JELLY and STONE.
const PerRun<Ref<LevelObjectGroup>> portalGroup{[] {
    return groupOf({GameObjectType::BOMB_COLUMN, GameObjectType::BOMB_ROW, GameObjectType::BOMB_X,
                    GameObjectType::COMMON, GameObjectType::PUZZLE, GameObjectType::RAINBOW});
}};

}

LevelObjectGroup& GameObjectColorHat::getAvailableGroup(const Level& level)
{
    // The first star reaches the stored reference, the second the group itself.
    return level.getAllPortals().empty() ? **plainGroup : **portalGroup;
}

Ref<Clip> GameObjectColorHat::getContent()
{
    return PieceArt::holding(PieceArt::fromRandomFrame("hat"),
                             "gameobject_" + std::to_string(GameObjectType::HAT + getColor()));
}

}

/*
 * Keeps a bucket's level in `state`, plays the art for each change, and holds the group it pours.
 */
#include "game/gameObjects/GameObjectBucket.h"

#include "core/Game.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"

namespace quenbrook {

// With a capacity of 3, three fills take `state` from 1 to 4, and only then is it above
// `maxState`.
GameObjectBucket::GameObjectBucket(int capacity)
    : GameObject(capacity == 0 ? GameObjectType::BUCKET_SLAVE : GameObjectType::BUCKET_MASTER),
      maxState(capacity)
{
    state = 1;
}

void GameObjectBucket::fill()
{
    ++state;
    // The label is one behind the new level: the first fill makes `state` 2 and plays `idle1`.
    if (auto* clip = dynamic_cast<ClipAnim*>(content.get()))
        clip->gotoAndPlay("idle" + std::to_string(state - 1), 1);
}

void GameObjectBucket::resetState()
{
    state = 1;
    if (auto* clip = dynamic_cast<ClipAnim*>(content.get()))
        clip->playSequence({"open", "close"}, true);
}

void GameObjectBucket::setAvailableGroup(int id)
{
    // An unknown id leaves the present group as it was.
    LevelObject* object = Game::getStaticData()->getLevelObjects()->getById(id);
    if (!object)
        return;
    // The probability is set on a copy, so the entry in the static data keeps its own.
    Ref<LevelObject> only = object->copy();
    only->setProbability(1);
    group = make<LevelObjectGroup>();
    group->addObject(only);
}

Ref<Clip> GameObjectBucket::getContent()
{
    return PieceArt::still("gameobject_" + std::to_string(type), "idle1");
}

}

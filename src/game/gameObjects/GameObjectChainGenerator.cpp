/*
 * Starts the piece at its full state of 2 and plays the art for each step down to 0.
 */
#include "game/gameObjects/GameObjectChainGenerator.h"

#include "customDisplayObjects/ClipAnim.h"
#include "game/gameObjects/GameObjectType.h"
#include "swfParser/Builders.h"

namespace quenbrook {

GameObjectChainGenerator::GameObjectChainGenerator(Ref<LevelObject> generatedLevelObject)
    : GameObject(GameObjectType::BAKED_ALASKA), generatedLevelObject(std::move(generatedLevelObject))
{
    state = getMaxState();
}

void GameObjectChainGenerator::redraw()
{
    // The base class has to make the new clip first, as the call after it acts on `content`.
    GameObject::redraw();
    onChangeState(getMaxState());
}

// Moves the art only: `state` isn't written here, so the caller sets it. Values other than 2, 1
// and 0 change nothing.
void GameObjectChainGenerator::onChangeState(int value)
{
    auto* clip = dynamic_cast<ClipAnim*>(content.get());
    if (!clip)
        return;
    if (value == 2)
        clip->gotoAndPlay("st_0");
    else if (value == 1)
        clip->playSequence({"st_0-1", "st_1"});
    else if (value == 0)
        clip->gotoAndPlay("st_1-2", 1);
}

Ref<Clip> GameObjectChainGenerator::getContent()
{
    return $anim("gameobject_" + std::to_string(type), {}, "st_0");
}

}

/*
 * Builds a generator part, the slave for state 0 and the master for any other, and plays boom and
 * then idle after each redraw and each change of state.
 */
#include "game/gameObjects/GameObjectStoneGenerator.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

GameObjectStoneGenerator::GameObjectStoneGenerator(int state)
    : GameObject(state == 0 ? GameObjectType::STONE_GENERATOR_SLAVE : GameObjectType::STONE_GENERATOR_MASTER)
{
}

void GameObjectStoneGenerator::redraw()
{
    GameObject::redraw();
    onChangeState(state);
}

void GameObjectStoneGenerator::onChangeState(int)
{
    // Without an animation as content the cast gives null and nothing plays.
    if (auto* clip = dynamic_cast<ClipAnim*>(content.get()))
        clip->playSequence({"boom", "idle"});
}

Ref<Clip> GameObjectStoneGenerator::getContent()
{
    return PieceArt::playing("gameobject_" + std::to_string(type));
}

}

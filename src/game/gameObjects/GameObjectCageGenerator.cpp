/*
 * Plays the action and then the idle sequence, if the art is animated.
 */
#include "game/gameObjects/GameObjectCageGenerator.h"

namespace quenbrook {

void GameObjectCageGenerator::activate()
{
    if (auto* clip = dynamic_cast<ClipAnim*>(content.get()))
        clip->playSequence({"action", "idle"});
}

}

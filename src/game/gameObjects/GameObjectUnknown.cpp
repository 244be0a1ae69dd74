/*
 * Draws a plain grey square, so the piece is visible without art of its own.
 */
#include "game/gameObjects/GameObjectUnknown.h"

#include "platform/display/Quad.h"

namespace quenbrook {

Ref<Clip> GameObjectUnknown::getContent()
{
    constexpr double SIDE = 64;
    Ref<Clip> clip = make<Clip>();
    // Runs from -32 to 32 both ways, which puts the clip's origin in its middle.
    clip->addChild(make<Quad>(SIDE, SIDE, 0xCCCCCC))->moveTo({-SIDE / 2, -SIDE / 2});
    return clip;
}

}

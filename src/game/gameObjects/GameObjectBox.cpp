/*
 * Draws a box in two layers, the coloured ground first and the spiral above it, and leaves out a
 * layer whose art is missing.
 */
#include "game/gameObjects/GameObjectBox.h"

#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

Ref<Clip> GameObjectBox::getContent()
{
    Ref<Clip> box = make<Clip>();
    if (Ref<ClipAnim> ground = PieceArt::still("gameobject_" + std::to_string(GameObjectType::BOX + color)))
        box->addChild(ground);
    if (Ref<ClipAnim> spiral = PieceArt::fromRandomFrame("spiral", "idle2"))
        box->addChild(spiral);
    return box;
}

}

/*
 * Joins the art prefix from the constructor with the colour, and puts the chip inside.
 */
#include "game/gameObjects/GameObjectColorLineBomb.h"

#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

Ref<Clip> GameObjectColorLineBomb::getContent()
{
    return PieceArt::holding(PieceArt::entering(art + std::to_string(getColor())), getBaseAnimClassName());
}

}

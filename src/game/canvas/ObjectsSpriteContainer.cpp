#include "game/canvas/ObjectsSpriteContainer.h"

namespace quenbrook {

void ObjectsSpriteContainer::addObject(const GameCell& cell, GameObject& piece, bool bottom)
{
    piece.moveTo(cell.getPosition().getXY());
    addChildAt(piece, bottom ? 0 : numChildren());
    if (GameTopObject* cover = cell.getTopObject(); cover && cover->parent() == this)
        addChild(*cover);
}

void ObjectsSpriteContainer::addTopObject(const GameCell& cell, GameObject& object)
{
    object.moveTo(cell.getPosition().getXY());
    addChild(object);
}

}

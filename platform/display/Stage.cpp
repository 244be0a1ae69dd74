/*
 * Holds the stage's logical size and background, and takes for itself a touch that hits none of
 * its children.
 */
#include "platform/display/Stage.h"

namespace quenbrook {

void Stage::setStageWidth(int value)
{
    size.width = value;
    markChanged();
}

void Stage::setStageHeight(int value)
{
    size.height = value;
    markChanged();
}

void Stage::setColor(int rgb)
{
    background = rgb;
    markChanged();
}

DisplayObject* Stage::hitTest(Point localPoint)
{
    if (!mayBeHit(localPoint))
        return nullptr;
    DisplayObject* hit = DisplayObjectContainer::hitTest(localPoint);
    return hit ? hit : this;
}

}

/*
 * Converts the places of touches into an object's coordinates and picks from an event the touches
 * that concern an object. All the pickers rely on `isIn`, which goes by the touch's target and not
 * by its present place.
 */
#include "platform/display/Touch.h"

#include "platform/display/Stage.h"

namespace quenbrook {

Point Touch::getLocation(const DisplayObject& space) const
{
    return space.globalToLocal(global());
}

Point Touch::getPreviousLocation(const DisplayObject& space) const
{
    return space.globalToLocal({previousGlobalX, previousGlobalY});
}

Point Touch::getMovement(const DisplayObject& space) const
{
    // Both points go through the object's present position, so a movement of the object itself
    // between them isn't counted.
    return getLocation(space) - getPreviousLocation(space);
}

bool Touch::isIn(const DisplayObject& object) const
{
    // The stage takes a touch with any target, even one outside it; a touch without a target is in
    // nothing.
    return target && (target->isIn(object) || object.stage() == &object);
}

TouchEvent::TouchEvent(std::vector<Touch> touches, bool shiftKey, bool ctrlKey)
    : Event(TOUCH, {}, true), touches(std::move(touches)), shiftKey(shiftKey), ctrlKey(ctrlKey)
{
}

// The pointer leads into this event's own list and is good only as long as the event. To keep a
// touch, copy it.
const Touch* TouchEvent::getTouch(const DisplayObject& object) const
{
    for (const Touch& touch : touches)
        if (touch.isIn(object))
            return &touch;
    return nullptr;
}

const Touch* TouchEvent::getTouch(const DisplayObject& object, TouchPhase phase) const
{
    for (const Touch& touch : touches)
        if (touch.phase == phase && touch.isIn(object))
            return &touch;
    return nullptr;
}

std::vector<const Touch*> TouchEvent::getTouches(const DisplayObject& object) const
{
    std::vector<const Touch*> result;
    for (const Touch& touch : touches)
        if (touch.isIn(object))
            result.push_back(&touch);
    return result;
}

std::vector<const Touch*> TouchEvent::getTouches(const DisplayObject& object, TouchPhase phase) const
{
    std::vector<const Touch*> result = getTouches(object);
    std::erase_if(result, [&](const Touch* touch) { return touch->phase != phase; });
    return result;
}

}

#pragma once

#include "platform/display/DisplayObject.h"

#include <vector>

namespace quenbrook {

enum class TouchPhase { Hover, Began, Moved, Stationary, Ended };

// One finger or pointer. It keeps the target on which it began, wherever it goes.
struct Touch {
    int id = 0;
    TouchPhase phase = TouchPhase::Hover;
    // The object hit; the stage when nothing was. None for a finger that came down on a locked stage: it is
    // heard by nobody until it is lifted.
    Ref<DisplayObject> target;
    double globalX = 0;
    double globalY = 0;
    // Where this touch was at its own previous event.
    double previousGlobalX = 0;
    double previousGlobalY = 0;
    // Seconds.
    double timestamp = 0;

    Point global() const { return {globalX, globalY}; }
    Point getLocation(const DisplayObject& space) const;
    Point getPreviousLocation(const DisplayObject& space) const;
    Point getMovement(const DisplayObject& space) const;
    // Whether the target is the object or lies in it. The stage keeps the touches of targets that left it.
    bool isIn(const DisplayObject& object) const;
};

// Sent once a step to each object on the way of a changed touch, deepest object first.
class TouchEvent : public Event {
public:
    static constexpr auto TOUCH = "touch";

    TouchEvent(std::vector<Touch> touches, bool shiftKey, bool ctrlKey);

    // All fingers now down, also resting and foreign ones, in order of their start; and the mouse when it
    // hovers and moved.
    const std::vector<Touch> touches;
    const bool shiftKey;
    const bool ctrlKey;

    // Those whose target is the object or lies in it; the first of them or none.
    const Touch* getTouch(const DisplayObject& object) const;
    const Touch* getTouch(const DisplayObject& object, TouchPhase phase) const;
    std::vector<const Touch*> getTouches(const DisplayObject& object) const;
    std::vector<const Touch*> getTouches(const DisplayObject& object, TouchPhase phase) const;
};

}

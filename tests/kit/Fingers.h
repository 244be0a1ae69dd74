#pragma once

#include "platform/base/Geometry.h"

#include <map>

namespace quenbrook {

class DisplayObject;

// Touches the present display, in stage units or in the middle of an object. What they do takes effect with
// the next turn of the loop.
class Fingers {
public:
    void press(Point point, int finger = 1);
    void press(const DisplayObject& object, int finger = 1) { press(middleOf(object), finger); }
    void moveTo(Point point, int finger = 1);
    void moveBy(Point way, int finger = 1) { moveTo(places[finger] + way, finger); }
    void release(int finger = 1);

    // The mouse without a button down.
    void hover(Point point);
    void hover(const DisplayObject& object) { hover(middleOf(object)); }
    void leaveWindow();

    static Point middleOf(const DisplayObject& object);

private:
    std::map<int, Point> places;
};

}

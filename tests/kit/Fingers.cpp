#include "tests/kit/Fingers.h"

#include "platform/display/Display.h"
#include "platform/display/TouchProcessor.h"

namespace quenbrook {

void Fingers::press(Point point, int finger)
{
    places[finger] = point;
    Display::current().touches().press(finger, point);
}

void Fingers::moveTo(Point point, int finger)
{
    places[finger] = point;
    Display::current().touches().move(finger, point);
}

void Fingers::release(int finger)
{
    Display::current().touches().release(finger, places[finger]);
}

void Fingers::hover(Point point)
{
    Display::current().touches().move(TouchProcessor::MOUSE, point);
}

void Fingers::leaveWindow()
{
    Display::current().touches().leave();
}

Point Fingers::middleOf(const DisplayObject& object)
{
    return object.getBounds(&object.base()).center();
}

}

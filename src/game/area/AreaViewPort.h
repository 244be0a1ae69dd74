#pragma once

#include "platform/base/EventDispatcher.h"
#include "platform/base/Geometry.h"
#include "platform/display/DisplayObjectContainer.h"
#include "platform/tween/Ease.h"
#include "platform/tween/TweenHandle.h"

#include <array>
#include <deque>
#include <optional>

namespace quenbrook {

struct Touch;
class TouchEvent;
struct WheelEvent;

// Lets fingers and wheel move a screen's content, which always covers the whole stage. Sends "change" when
// the content has moved.
class AreaViewPort : public EventDispatcher {
public:
    static constexpr auto CHANGE = "change";

    // The bounds are what may be seen of the content, in its own units.
    AreaViewPort(DisplayObjectContainer& container, const Rectangle& bounds);

    double getZoom() const { return container->scale(); }
    // About the middle of the screen.
    void setZoom(double value, double time = 0) { zoomAndMove(value, {}, time); }
    // Brings a point of the content to the middle, as far as the edges allow; without one the middle stays.
    void zoomAndMove(double zoom, std::optional<Point> point, double time, Callback<> onComplete = {},
                     Ease ease = quadOut);
    // At the present zoom.
    void centerTo(Point point, double time);

    // From the first movement until the content rests. Who is tapped meanwhile doesn't hear it.
    bool isDrag() const { return drag; }
    bool isZoom() const { return pinch; }

protected:
    void onMade() override;

private:
    struct Velocity {
        Point speed;
        // The last moves of the finger, the oldest first.
        std::deque<Point> moves;
    };

    // Touches
    void onTouch(TouchEvent& event);
    void onDown(const Touch& touch);
    void onMove(const Touch& touch);
    void onUp();
    void endDrag();
    void onPinch(const Touch& first, const Touch& second);
    void onFrame();
    void onWheel(WheelEvent& event);
    void onStageResize();

    // Places
    double normalized(double zoom) const;
    // Where the content may stand at this scale.
    Rectangle rangeAt(double scale) const;
    Point clamped(Point place) const;
    // The point of the content in the middle of the screen, and the place that has one there.
    Point inTheMiddle() const;
    Point placeOf(Point middle, double scale) const;
    // The same, but within the content's edges.
    Point placeFor(Point point, double scale) const;
    void moveTo(Point place);
    void moveToWhole(Point place);

    Ref<DisplayObjectContainer> container;
    Rectangle bounds;
    // A turned screen may need a larger one for a while.
    double chosenZoom = 1;
    Point screen;

    bool isOver = false;
    bool isFingerDown = false;
    bool drag = false;
    bool pinch = false;
    std::optional<Point> downPoint;
    Point target;
    Velocity velocity;
    double lastMoveTime = 0;
    TweenHandle moving;
};

}

#pragma once

#include "platform/controls/Control.h"
#include "platform/controls/Layout.h"
#include "platform/controls/ScrollAxis.h"
#include "platform/display/Clock.h"
#include "platform/display/Quad.h"

#include <deque>

namespace quenbrook {

struct Touch;
class TouchEvent;

// A view on content that may be larger. Fingers, code and pages move it; positions count in its own units.
class ScrollContainer : public Control, Animatable {
public:
    // Every change of the position.
    static constexpr auto SCROLL = "scroll";
    // In pairs around drags, throws and scrolls that take time.
    static constexpr auto SCROLL_START = "scrollStart";
    static constexpr auto SCROLL_COMPLETE = "scrollComplete";

    // Seconds.
    static constexpr double THROW_TIME = 0.5;

    ScrollContainer() : ScrollContainer(std::nullopt) {}
    // Without a layout the children keep their places.
    explicit ScrollContainer(std::optional<Layout> layout) : layout(std::move(layout)) {}

    void setLayout(std::optional<Layout> value);
    void setHorizontalScrolling(ScrollPolicy policy);
    void setVerticalScrolling(ScrollPolicy policy);
    // Where they are not the view's own.
    void setPageWidth(double value);
    void setPageHeight(double value);
    void setDragEnabled(bool value) { isDragEnabled = value; }
    void setSnapToPages(bool value) { snapsToPages = value; }
    void setSnapToPixels(bool value) { snapsToPixels = value; }
    // Lets fingers pull beyond the ends.
    void setElasticEdges(bool value) { isElastic = value; }
    void setClipContent(bool value);

    // Where it stands. Writing jumps there.
    double horizontalScrollPosition() { return laidOut(horizontal).position; }
    double verticalScrollPosition() { return laidOut(vertical).position; }
    void setHorizontalScrollPosition(double value) { scrollToPosition(value, vertical.position, 0); }
    void setVerticalScrollPosition(double value) { scrollToPosition(horizontal.position, value, 0); }
    double maxHorizontalScrollPosition() { return laidOut(horizontal).maximum(); }
    double maxVerticalScrollPosition() { return laidOut(vertical).maximum(); }
    int horizontalPageIndex() { return laidOut(horizontal).pageAt(horizontal.position); }
    int horizontalPageCount() { return laidOut(horizontal).pageCount(); }
    int verticalPageIndex() { return laidOut(vertical).pageAt(vertical.position); }
    int verticalPageCount() { return laidOut(vertical).pageCount(); }
    // Also while a finger that scrolled is being lifted: what lies under it is no tap.
    bool isScrolling() const { return scrolling; }

    // Targets beyond the ends are the ends. No time moves it inside the call.
    void scrollToPage(int horizontalPage, int verticalPage, double seconds = THROW_TIME);
    void scrollToPosition(double x, double y, double seconds = THROW_TIME);
    void stopScrolling();

    // What is added to the container lies here, without the scroll position in its coordinates. Other places
    // than the last are asked for here.
    Sprite& viewPort() const { return *port; }

    DisplayObject* hitTest(Point localPoint) override;
    void dispose() override;

protected:
    void onMade() override;
    void draw() override;
    void insertChild(DisplayObject* child, int index) override;

    // Gives the children their places. Answers how much room they take.
    virtual Point layOut();
    // Before anybody hears of a new position.
    virtual void onScrolled() {}
    // What the layout went by: a change asks for a new one.
    virtual std::vector<Rectangle> measureChildren() const;

    Point position() const { return {horizontal.position, vertical.position}; }
    void goTo(Point position);

    std::optional<Layout> layout;

private:
    struct Drag {
        int touch;
        // Of the finger and of the content, when the finger came down.
        Point finger;
        Point position;
        bool isTaken;
        // The way of the last moments, to tell the speed.
        std::deque<std::pair<double, Point>> trail;
    };
    struct Motion {
        Point from;
        Point to;
        double seconds;
        double passed = 0;
    };

    ScrollAxis& laidOut(ScrollAxis& axis);
    void onFrame();

    void onTouch(TouchEvent& event);
    void onStageTouch(TouchEvent& event);
    void follow(const Touch& touch);
    bool mayTake(const Touch& touch, Point way) const;
    void letGo(double now);
    void dropDrag();

    void startScrolling();
    void endScrolling();
    void glide(Point target, double seconds);
    void advanceTime(double seconds) override;

    ScrollAxis horizontal;
    ScrollAxis vertical;
    bool isDragEnabled = true;
    bool snapsToPages = false;
    bool snapsToPixels = false;
    bool isElastic = true;

    Ref<Sprite> window;
    Ref<Quad> opening;
    Ref<Sprite> port;
    std::vector<Rectangle> measured;
    std::optional<Drag> drag;
    std::optional<Motion> motion;
    bool scrolling = false;
};

}

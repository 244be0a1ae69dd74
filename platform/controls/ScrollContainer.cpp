/*
 * Shows its children in an inner sprite, the port, which is moved against the scroll position
 * behind a mask. Drawing lays the children out and tells both axes their sizes; a change in the
 * children's measures asks for another layout. Three sources move the view, jumps, fingers and
 * timed motions, and they meet in goTo(), which stores the position and tells of it. `drag` and
 * `motion` hold what is under way, while `scrolling` spans both, so that a drag and the throw
 * after it share one pair of start and complete events.
 */
#include "platform/controls/ScrollContainer.h"

#include "platform/base/Run.h"
#include "platform/display/Display.h"
#include "platform/display/Touch.h"
#include "platform/tween/Ease.h"

#include <cmath>
#include <map>

namespace quenbrook {

namespace {

// A finger that moves less only taps.
constexpr double TAP_RANGE = 8;
// Seconds of a finger's way that count for its speed.
constexpr double TRAIL = 0.1;

// Who follows which finger, where scrolling views lie in each other.
const PerRun<std::map<int, Weak<ScrollContainer>>> takers;

}

void ScrollContainer::onMade()
{
    Control::onMade();
    window = make<Sprite>();
    port = window->addChild(make<Sprite>());
    opening = make<Quad>(1, 1);
    window->setMask(opening);
    // The class's own insertChild() would put the window into the port, which lies inside it.
    Control::insertChild(window.get(), 0);
    addEventListener(TouchEvent::TOUCH, Callback(this, &ScrollContainer::onTouch));
    addEventListener(ADDED_TO_STAGE, Callback(this, [this] {
                         // Broadcasts may tell it to one that is on no stage.
                         if (Stage* top = stage())
                             top->addEventListener(Stage::ENTER_FRAME,
                                                   Callback(this, &ScrollContainer::onFrame));
                     }));
}

void ScrollContainer::dispose()
{
    Ref<ScrollContainer> keep(this);
    // Cleared by hand rather than by stopScrolling(), so that disposal dispatches no
    // SCROLL_COMPLETE.
    dropDrag();
    motion.reset();
    scrolling = false;
    Control::dispose();
}

// The container's own children are not those that it shows: whatever is added comes last.
void ScrollContainer::insertChild(DisplayObject* child, int)
{
    if (child)
        port->addChild(*child);
    invalidate(SIZE);
}

// Options

void ScrollContainer::setLayout(std::optional<Layout> value)
{
    layout = std::move(value);
    invalidate(SIZE);
}

void ScrollContainer::setHorizontalScrolling(ScrollPolicy policy)
{
    horizontal.policy = policy;
    invalidate(SIZE);
}

void ScrollContainer::setVerticalScrolling(ScrollPolicy policy)
{
    vertical.policy = policy;
    invalidate(SIZE);
}

void ScrollContainer::setPageWidth(double value)
{
    horizontal.page = value;
}

void ScrollContainer::setPageHeight(double value)
{
    vertical.page = value;
}

void ScrollContainer::setClipContent(bool value)
{
    window->setMask(value ? opening : nullptr);
}

// Layout

void ScrollContainer::draw()
{
    horizontal.view = size().x;
    vertical.view = size().y;
    // The opening is a quad of 1 by 1, so its scale is the view's size.
    opening->setScaleX(size().x);
    opening->setScaleY(size().y);
    Point content = layOut();
    horizontal.content = content.x;
    vertical.content = content.y;
    // Taken after the layout has moved the children, or onFrame() would see those moves as a
    // change and ask for a layout again.
    measured = measureChildren();
    // A drag or throw may stand beyond the ends; clamping would tear it back in the middle of its
    // way.
    if (!scrolling)
        goTo({horizontal.clamped(horizontal.position), vertical.clamped(vertical.position)});
}

Point ScrollContainer::layOut()
{
    std::vector<Point> sizes;
    Point furthest;
    for (int i = 0; i < port->numChildren(); ++i) {
        const DisplayObject& child = *port->getChildAt(i);
        Rectangle bounds = child.getBounds(port.get());
        sizes.push_back({bounds.width, bounds.height});
        furthest = {std::max(furthest.x, bounds.right()), std::max(furthest.y, bounds.bottom())};
    }
    if (!layout)
        return furthest;
    Layout::Places places = layout->place(sizes, size());
    for (int i = 0; i < port->numChildren(); ++i) {
        DisplayObject& child = *port->getChildAt(i);
        Rectangle bounds = child.getBounds(port.get());
        // Bounds needn't begin at a child's origin. With x at 10 and bounds from 4, a corner at
        // 100 puts x at 106, and the bounds then begin at 100.
        child.moveTo(Point{child.x() - bounds.x, child.y() - bounds.y} + places.corners[size_t(i)]);
    }
    return places.content;
}

std::vector<Rectangle> ScrollContainer::measureChildren() const
{
    std::vector<Rectangle> found;
    for (int i = 0; i < port->numChildren(); ++i)
        found.push_back(port->getChildAt(i)->getBounds(port.get()));
    return found;
}

void ScrollContainer::onFrame()
{
    if (isCreated() && measureChildren() != measured)
        invalidate(SIZE);
}

ScrollAxis& ScrollContainer::laidOut(ScrollAxis& axis)
{
    // Finds children that changed since the last frame, so that validate() lays them out before
    // the axis is read.
    onFrame();
    validate();
    return axis;
}

// Positions

void ScrollContainer::goTo(Point target)
{
    bool isMoved = target != position();
    horizontal.position = target.x;
    vertical.position = target.y;
    // Only the port is rounded; the stored position keeps its fraction, so small steps still add
    // up.
    port->moveTo(snapsToPixels ? Point{-std::round(target.x), -std::round(target.y)}
                               : Point{-target.x, -target.y});
    if (!isMoved)
        return;
    // Listeners may give up the last reference to this container.
    Ref<ScrollContainer> keep(this);
    onScrolled();
    dispatchEventWith(SCROLL);
}

void ScrollContainer::scrollToPage(int horizontalPage, int verticalPage, double seconds)
{
    scrollToPosition(laidOut(horizontal).placeOf(horizontalPage), vertical.placeOf(verticalPage), seconds);
}

void ScrollContainer::scrollToPosition(double x, double y, double seconds)
{
    // Braces are evaluated from left to right, so the layout is up to date for the vertical axis
    // too.
    Point target{laidOut(horizontal).clamped(x), vertical.clamped(y)};
    if (seconds <= 0) {
        stopScrolling();
        // By now a scroll under way has been completed, so SCROLL_COMPLETE comes before the SCROLL
        // of the jump.
        goTo(target);
    } else if (scrolling || target != position()) {
        dropDrag();
        startScrolling();
        glide(target, seconds);
    }
}

void ScrollContainer::startScrolling()
{
    // A scroll that takes over from another one tells of no second start.
    if (!std::exchange(scrolling, true))
        dispatchEventWith(SCROLL_START);
}

void ScrollContainer::stopScrolling()
{
    dropDrag();
    if (scrolling)
        endScrolling();
}

void ScrollContainer::endScrolling()
{
    motion.reset();
    // Set before the event goes out, so that a listener can start a new scroll from it.
    scrolling = false;
    dispatchEventWith(SCROLL_COMPLETE);
}

void ScrollContainer::glide(Point target, double seconds)
{
    // Listeners to the start of scrolling may have disposed of the container.
    if (isDisposed())
        return;
    motion = Motion{position(), target, seconds};
    Display::current().clock().add(*this, *this);
}

void ScrollContainer::advanceTime(double seconds)
{
    // Stopping a motion only resets it; the clock is left here, at the next step.
    if (!motion)
        return Display::current().clock().remove(*this);
    motion->passed += seconds;
    // A copy, since listeners called from goTo() may replace or reset the motion.
    Motion now = *motion;
    bool isOver = now.passed >= now.seconds;
    if (isOver)
        motion.reset();
    // A motion of 0 seconds is over at its first step, so the division isn't reached with 0.
    goTo(isOver ? now.to : now.from + (now.to - now.from) * quadOut(now.passed / now.seconds));
    // Who heard of it may have begun something else.
    if (isOver && !motion && !drag && scrolling)
        endScrolling();
}

// Fingers

void ScrollContainer::onTouch(TouchEvent& event)
{
    const Touch* touch = event.getTouch(*this, TouchPhase::Began);
    // Who heard of it before may have taken the view away.
    if (!touch || !isDragEnabled || !stage())
        return;
    // The same finger comes down anew when its end was kept from the stage.
    if (drag && drag->touch != touch->id)
        return;
    // Who stops a throw doesn't tap.
    bool isCaught = scrolling;
    // The throw stops but `scrolling` stays true, so the caught content goes on without another
    // start event.
    motion.reset();
    // A finger that caught a throw has the drag at once, without first leaving the tap range.
    drag = Drag{touch->id, touch->getLocation(*this), position(), isCaught, {}};
    if (isCaught)
        (*takers)[touch->id] = this;
    // What lies under the finger may leave the stage on its way.
    stage()->addEventListener(TouchEvent::TOUCH, Callback(this, &ScrollContainer::onStageTouch));
}

void ScrollContainer::onStageTouch(TouchEvent& event)
{
    // When the drag was dropped meanwhile no touch is found, which counts as over and removes the
    // listener below.
    auto touch = std::ranges::find_if(event.touches, [this](const Touch& other) {
        return drag && other.id == drag->touch && other.phase != TouchPhase::Hover;
    });
    bool isOver = touch == event.touches.end() || touch->phase == TouchPhase::Ended;
    if (!isOver && touch->phase == TouchPhase::Moved)
        follow(*touch);
    if (!isOver)
        return;
    // Asked of the display, because the container itself may have left the stage during the drag.
    Display::current().stage().removeEventListener(TouchEvent::TOUCH,
                                                   Callback(this, &ScrollContainer::onStageTouch));
    if (drag)
        letGo(touch == event.touches.end() ? 0 : touch->timestamp);
}

void ScrollContainer::follow(const Touch& touch)
{
    Point way = touch.getLocation(*this) - drag->finger;
    if (!drag->isTaken && mayTake(touch, way)) {
        (*takers)[touch.id] = this;
        drag->isTaken = true;
        startScrolling();
    }
    // Listeners to SCROLL_START may have stopped the scrolling and with it the drag.
    if (!drag || !drag->isTaken)
        return;
    // Content goes with the finger: 20 to the left raises the position by 20. The trail keeps this
    // value before the elastic pull halves it, so a throw has the finger's real speed.
    Point wanted = drag->position - way;
    drag->trail.emplace_back(touch.timestamp, wanted);
    // The entry just added is never too old, so the trail can't run empty.
    while (drag->trail.front().first < touch.timestamp - TRAIL)
        drag->trail.pop_front();
    goTo({horizontal.pulled(wanted.x, isElastic), vertical.pulled(wanted.y, isElastic)});
}

// The first that can follow the finger's main direction, inner ones before outer ones.
bool ScrollContainer::mayTake(const Touch& touch, Point way) const
{
    if (std::max(std::abs(way.x), std::abs(way.y)) < TAP_RANGE)
        return false;
    auto taker = takers->find(touch.id);
    // An entry whose view no longer exists doesn't hold the finger back.
    if (taker != takers->end() && taker->second.alive())
        return false;
    // The larger part of the way decides, and equal parts count as vertical.
    return (std::abs(way.x) > std::abs(way.y) ? horizontal : vertical).canScroll();
}

void ScrollContainer::letGo(double now)
{
    if (!drag->isTaken)
        return dropDrag();
    // A finger that rested before it was lifted throws nothing.
    const auto& trail = drag->trail;
    Point thrown;
    // One entry alone gives a span of 0 and thus no speed.
    double measured = trail.empty() ? 0 : trail.back().first - trail.front().first;
    // From 100 to 140 within 0.1 seconds makes 400 units a second, which restAfter() carries 100
    // further in half a second.
    if (measured > 0 && now - trail.back().first < TRAIL)
        thrown = (trail.back().second - trail.front().second) * (1 / measured);
    // Copied before dropDrag() destroys the drag.
    Point start = drag->position;
    dropDrag();
    Point target{horizontal.restAfter(start.x, thrown.x, THROW_TIME, snapsToPages),
                 vertical.restAfter(start.y, thrown.y, THROW_TIME, snapsToPages)};
    // At least until the next frame: others still hear of the lifted finger.
    glide(target, target == position() ? 0 : THROW_TIME);
}

void ScrollContainer::dropDrag()
{
    // Only the view that took the finger clears the entry; otherwise it would free a finger that
    // another view follows.
    if (drag && drag->isTaken)
        takers->erase(drag->touch);
    drag.reset();
}

DisplayObject* ScrollContainer::hitTest(Point localPoint)
{
    if (!mayBeHit(localPoint))
        return nullptr;
    if (DisplayObject* hit = Control::hitTest(localPoint))
        return hit;
    // Gaps between the children answer with the container itself, so that a finger can drag there
    // too. A view that can't scroll lets them through.
    bool isScrollable = horizontal.canScroll() || vertical.canScroll();
    return isScrollable && Rectangle{0, 0, size().x, size().y}.contains(localPoint) ? this : nullptr;
}

}

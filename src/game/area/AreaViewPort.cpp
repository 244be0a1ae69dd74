#include "game/area/AreaViewPort.h"

#include "core/Game.h"
#include "otherutils/EventController.h"
#include "platform/base/Numbers.h"
#include "platform/display/Filter.h"
#include "platform/display/Stage.h"
#include "platform/display/Touch.h"
#include "platform/runtime/Clock.h"
#include "platform/runtime/NativeEvents.h"
#include "platform/runtime/NativeStage.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

constexpr double minScale = 0.25;
constexpr double maxScale = 2;

// A finger that moved no further taps.
constexpr double tapRadius = 5;

// The speed with which the content is let go: the last moves count, the later the more.
constexpr std::array moveWeights = {1.0, 1.33, 1.66, 2.0};
constexpr double glideWeight = 2.33;
// Milliseconds after which a finger rested.
constexpr double restTime = 50;

// A glide loses a part of its speed each frame, and ends below this one, in stage units a frame.
constexpr double friction = 0.94;
constexpr double slowest = 0.06;

constexpr double wheelTime = 0.3;

Point between(Point from, Point to, double part)
{
    return from + (to - from) * part;
}

Point sizeOfStage()
{
    const Stage& stage = *Game::getStage();
    return {double(stage.stageWidth()), double(stage.stageHeight())};
}

}

AreaViewPort::AreaViewPort(DisplayObjectContainer& container, const Rectangle& bounds)
    : container(&container), bounds(bounds)
{
}

void AreaViewPort::onMade()
{
    EventDispatcher::onMade();
    chosenZoom = container->scale();
    screen = sizeOfStage();
    EventController::addEventListener(container.get(), TouchEvent::TOUCH,
                                      Callback(this, &AreaViewPort::onTouch));
    EventController::addEventListener(&Runtime::current().nativeStage(), NativeStage::MOUSE_WHEEL,
                                      Callback(this, &AreaViewPort::onWheel));
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &AreaViewPort::onStageResize));
    EventController::addEventListener(Game::getStage(), Stage::ENTER_FRAME,
                                      Callback(this, &AreaViewPort::onFrame));
}

// Touches

void AreaViewPort::onTouch(TouchEvent& event)
{
    const std::vector<const Touch*> touches = event.getTouches(*container);
    if (touches.size() > 1) {
        endDrag();
        pinch = true;
        return onPinch(*touches[0], *touches[1]);
    }
    isOver = !touches.empty();
    if (!isOver) {
        pinch = false;
        return;
    }
    const Touch& touch = *touches.front();
    switch (touch.phase) {
    case TouchPhase::Began:
        return onDown(touch);
    case TouchPhase::Moved:
        return onMove(touch);
    case TouchPhase::Ended:
        onUp();
        // The last finger of a pinch taps nothing.
        if (std::exchange(pinch, false))
            event.stopPropagation();
        return;
    default:
        pinch = false;
    }
}

void AreaViewPort::onDown(const Touch& touch)
{
    moving.stop();
    // Both fingers may have left in the same moment.
    pinch = false;
    velocity = {};
    downPoint = touch.global();
    isFingerDown = true;
    drag = false;
}

void AreaViewPort::onMove(const Touch& touch)
{
    if (!drag && downPoint && distance(*downPoint, touch.global()) > tapRadius)
        drag = isFingerDown;
    if (!drag)
        return;
    lastMoveTime = Clock::current().milliseconds();
    const Point way = touch.getMovement(*container->parent());
    if (way == Point())
        return;
    if (isFingerDown) {
        velocity.moves.push_back(way);
        if (velocity.moves.size() > moveWeights.size())
            velocity.moves.pop_front();
    }
    target = clamped(Point{container->x(), container->y()} + way);
    moveToWhole(target);
}

void AreaViewPort::onUp()
{
    if (!drag)
        return endDrag();
    isFingerDown = false;
    Point sum = velocity.speed * glideWeight;
    double weights = glideWeight;
    for (size_t i = 0; i < velocity.moves.size(); ++i) {
        sum = sum + velocity.moves[i] * moveWeights[i];
        weights += moveWeights[i];
    }
    const bool hasRested = Clock::current().milliseconds() - lastMoveTime > restTime;
    velocity = {.speed = hasRested ? Point() : sum * (1 / weights), .moves = {}};
}

void AreaViewPort::endDrag()
{
    drag = false;
    isFingerDown = false;
    downPoint.reset();
    velocity = {};
    moveToWhole({container->x(), container->y()});
}

void AreaViewPort::onFrame()
{
    if (!drag || isFingerDown)
        return;
    target = clamped(target + velocity.speed);
    velocity.speed = velocity.speed * friction;
    const Point way = target - Point{container->x(), container->y()};
    if (std::abs(way.x) < slowest && std::abs(way.y) < slowest)
        return endDrag();
    moveTo(target);
}

// The point between the fingers stays between them.
void AreaViewPort::onPinch(const Touch& first, const Touch& second)
{
    const DisplayObject& space = *container->parent();
    const Point from[] = {first.getPreviousLocation(space), second.getPreviousLocation(space)};
    const Point to[] = {first.getLocation(space), second.getLocation(space)};
    const Point held = (first.getPreviousLocation(*container) + second.getPreviousLocation(*container)) * 0.5;
    const double before = distance(from[0], from[1]);
    const double ratio = before > 0 ? distance(to[0], to[1]) / before : 1;
    chosenZoom = normalized(container->scale() * ratio);
    container->setScale(chosenZoom);
    moveToWhole(clamped((to[0] + to[1]) * 0.5 - held * container->scale()));
}

void AreaViewPort::onWheel(WheelEvent& event)
{
    if (isOver)
        setZoom(getZoom() + event.delta / 10, wheelTime);
}

void AreaViewPort::onStageResize()
{
    const Point middle = inTheMiddle();
    screen = sizeOfStage();
    container->setScale(normalized(chosenZoom));
    moveToWhole(placeFor(middle, container->scale()));
    // A glide goes on from here.
    target = {container->x(), container->y()};
}

// Movements. They lead from point to point of the content, since the screen may be turned meanwhile.

void AreaViewPort::zoomAndMove(double zoom, std::optional<Point> point, double time, Callback<> onComplete,
                               Ease ease)
{
    moving.stop();
    endDrag();
    const double from = container->scale();
    const Point start = inTheMiddle(), end = point.value_or(start);
    chosenZoom = zoom;
    auto step = [this, start, end, from, zoom](double part) {
        const double to = normalized(zoom);
        container->setScale(from + (to - from) * part);
        moveToWhole(clamped(between(placeOf(start, from), placeFor(end, to), part)));
        if (Filter* filter = container->filter(); filter && filter->isCached())
            filter->cache();
    };
    startIn(
        moving,
        quenbrook::tween(time).ease(ease).onUpdate(Callback(this, step)).onComplete(std::move(onComplete)));
}

void AreaViewPort::centerTo(Point point, double time)
{
    moving.stop();
    const double zoom = container->scale();
    const Point end = placeFor(point, zoom);
    if (time <= 0)
        return moveToWhole(end);
    if (end == Point{container->x(), container->y()})
        return;
    auto step = [this, start = inTheMiddle(), point](double part) {
        const double zoom = container->scale();
        moveTo(clamped(between(placeOf(start, zoom), placeFor(point, zoom), part)));
    };
    startIn(moving, quenbrook::tween(time).onUpdate(Callback(this, step)));
}

// Places

double AreaViewPort::normalized(double zoom) const
{
    const Stage& stage = *Game::getStage();
    const double covering = std::max(stage.stageWidth() / bounds.width, stage.stageHeight() / bounds.height);
    return std::min(maxScale, std::max({minScale, covering, zoom}));
}

Rectangle AreaViewPort::rangeAt(double scale) const
{
    const Stage& stage = *Game::getStage();
    const double left = stage.stageWidth() - bounds.right() * scale,
                 top = stage.stageHeight() - bounds.bottom() * scale;
    return {left, top, -bounds.x * scale - left, -bounds.y * scale - top};
}

Point AreaViewPort::clamped(Point place) const
{
    const Rectangle range = rangeAt(container->scale());
    return {std::min(std::max(place.x, range.x), range.right()),
            std::min(std::max(place.y, range.y), range.bottom())};
}

Point AreaViewPort::inTheMiddle() const
{
    return (screen * 0.5 - Point{container->x(), container->y()}) * (1 / container->scale());
}

Point AreaViewPort::placeOf(Point middle, double scale) const
{
    return screen * 0.5 - middle * scale;
}

Point AreaViewPort::placeFor(Point point, double scale) const
{
    const Stage& stage = *Game::getStage();
    const Rectangle range = rangeAt(scale);
    auto place = [scale](double size, double at, double low, double high) {
        return std::max(low, std::min(high, nearest(size / 2 / scale - at) * scale));
    };
    return {place(stage.stageWidth(), point.x, range.x, range.right()),
            place(stage.stageHeight(), point.y, range.y, range.bottom())};
}

void AreaViewPort::moveTo(Point place)
{
    container->moveTo(place);
    dispatchEventWith(CHANGE);
}

void AreaViewPort::moveToWhole(Point place)
{
    moveTo({double(nearest(place.x)), double(nearest(place.y))});
}

}

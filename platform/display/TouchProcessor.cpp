/*
 * Gathers changes of fingers and mouse and turns them into touch events. `process` takes the queue
 * in steps with at most one change per finger, applies each step to the touches present and sends
 * the result before the next. While applying, the objects concerned are collected in `targets`;
 * sending draws the way from each up to the stage and calls the objects on these ways, deepest
 * first. Touches that ended stay present until their event was sent.
 */
#include "platform/display/TouchProcessor.h"

#include "platform/display/Stage.h"

#include <algorithm>

namespace quenbrook {

void TouchProcessor::release(int id, Point point)
{
    // The move that follows for the mouse can't join the end in one step, so the end is told first
    // and the hovering after it.
    changes.push_back({id, TouchPhase::Ended, point});
    // The mouse is still there.
    if (id == MOUSE)
        move(id, point);
}

void TouchProcessor::letGo()
{
    for (Touch& touch : present) {
        // The end of a touch is being told already.
        if (touch.phase == TouchPhase::Hover || touch.phase == TouchPhase::Ended)
            continue;
        // The old target is still told, but finds no touch of its own in that event, since the
        // touch now belongs to the stage.
        targets.push_back(touch.target);
        touch.target = Ref<DisplayObject>(&stage);
    }
}

void TouchProcessor::process(double timestamp)
{
    // Targets alone are enough for a round, as after `letGo`. What listeners add while a step is
    // sent is handled in this same call.
    while (!changes.empty() || !targets.empty()) {
        for (Touch& touch : present) {
            // Movement thus counts from one step to the next, and a finger without a change in
            // this step shows as resting.
            touch.previousGlobalX = touch.globalX;
            touch.previousGlobalY = touch.globalY;
            if (touch.phase != TouchPhase::Hover)
                touch.phase = TouchPhase::Stationary;
        }
        hoverMoved = false;
        for (const Change& change : takeStep())
            apply(change, timestamp);
        send();
        std::erase_if(present, [](const Touch& touch) { return touch.phase == TouchPhase::Ended; });
    }
}

// Until a finger comes for the second time; its moves go together.
std::vector<TouchProcessor::Change> TouchProcessor::takeStep()
{
    // Moves to A and B and then an end give two steps: a move to B, then the end. The first change
    // that doesn't fit stops the taking for all fingers, so their order is kept.
    std::vector<Change> step;
    size_t taken = 0;
    for (const Change& change : changes) {
        auto same = std::find_if(step.begin(), step.end(),
                                 [&](const Change& earlier) { return earlier.id == change.id; });
        if (same == step.end())
            step.push_back(change);
        else if (same->phase == TouchPhase::Moved && change.phase == TouchPhase::Moved)
            same->point = change.point;
        else
            break;
        ++taken;
    }
    changes.erase(changes.begin(), changes.begin() + static_cast<std::ptrdiff_t>(taken));
    return step;
}

void TouchProcessor::apply(const Change& change, double timestamp)
{
    Touch* touch = find(change.id);
    bool isDown = touch && touch->phase != TouchPhase::Hover;
    if (change.phase == TouchPhase::Began && !isDown)
        return press(change, timestamp);
    if (change.id == MOUSE && !isDown && change.phase != TouchPhase::Ended)
        return hover(change, timestamp);
    // Drops moves and ends of fingers that aren't down, and a second beginning of one that is.
    if (!isDown || change.phase == TouchPhase::Began || change.phase == TouchPhase::Stationary)
        return;
    touch->phase = change.phase;
    touch->globalX = change.point.x;
    touch->globalY = change.point.y;
    touch->timestamp = timestamp;
    targets.push_back(touch->target);
}

void TouchProcessor::press(const Change& change, double timestamp)
{
    const auto& [id, phase, point] = change;
    // A mouse that hovered elsewhere before leaves that.
    if (Touch* hovering = find(id)) {
        // Noted before the touch is erased, so that the object hovered over hears of it too. The
        // new touch begins with its previous place at the same point and so shows no movement.
        targets.push_back(hovering->target);
        present.erase(present.begin() + (hovering - present.data()));
    }
    Ref<DisplayObject> target(stage.hitTest(point));
    targets.push_back(target);
    present.push_back({id, phase, std::move(target), point.x, point.y, point.x, point.y, timestamp});
}

void TouchProcessor::hover(const Change& change, double timestamp)
{
    Touch* touch = find(MOUSE);
    if (touch)
        targets.push_back(touch->target);
    // For a mouse that isn't pressed this means it is gone: its touch is removed, and the target
    // noted above gets an event without it.
    if (change.phase == TouchPhase::Stationary) {
        std::erase_if(present, [](const Touch& other) { return other.id == MOUSE; });
        return;
    }
    const Point point = change.point;
    if (!touch)
        touch = &present.emplace_back(
            Touch{MOUSE, TouchPhase::Hover, nullptr, point.x, point.y, point.x, point.y, timestamp});
    touch->globalX = point.x;
    touch->globalY = point.y;
    touch->timestamp = timestamp;
    // Hit anew at each move, unlike a pressed touch. Both the old target and this one are noted,
    // so leaving and entering are heard.
    touch->target = Ref<DisplayObject>(stage.hitTest(point));
    targets.push_back(touch->target);
    hoverMoved = true;
}

// The pointer is good only until `present` grows or shrinks.
Touch* TouchProcessor::find(int id)
{
    auto found =
        std::find_if(present.begin(), present.end(), [&](const Touch& touch) { return touch.id == id; });
    return found == present.end() ? nullptr : &*found;
}

void TouchProcessor::send()
{
    // A copy, so that `onPress` may change `present` during the loop. It runs before `targets` is
    // taken, so targets it adds are still served in this step.
    std::vector<Touch> begun;
    std::copy_if(present.begin(), present.end(), std::back_inserter(begun),
                 [](const Touch& touch) { return touch.phase == TouchPhase::Began; });
    for (const Touch& touch : begun)
        onPress(touch);

    std::vector<Objects> ways;
    // Emptied before any listener runs; targets added by listeners wait for the next round.
    for (const Ref<DisplayObject>& target : std::exchange(targets, {}))
        if (target)
            ways.push_back(wayOf(*target));

    std::vector<Hearer> hearers = hearersOn(ways);
    for (size_t i = 0; i < hearers.size();) {
        // After a stop the rest get a fresh event, as the stopped one would end the loop at once.
        // `i` goes on, so nobody is called twice.
        TouchEvent event = newEvent();
        for (; i < hearers.size() && !event.isStopped(); ++i)
            if (hearers[i].object) {
                event.target = ways.front().front().get();
                hearers[i].object->callListeners(event);
            }
        if (event.isStopped())
            dropFrom(hearers, ways, *hearers[i - 1].object);
    }
}

// An event that was stopped goes on to those only who don't lie above the object that did it.
void TouchProcessor::dropFrom(std::vector<Hearer>& hearers, const std::vector<Objects>& ways,
                              const DisplayObject& stopper)
{
    // If a panel stops the event on the way button, panel, stage, then panel and stage are
    // dropped, but a second button beside the panel still hears it. Entries are emptied, not
    // erased, so the position in `send` stays right.
    for (const Objects& way : ways) {
        auto above = std::find(way.begin(), way.end(), &stopper);
        for (Hearer& hearer : hearers)
            if (std::find(above, way.end(), hearer.object) != way.end())
                hearer.object = nullptr;
    }
}

// Up to the stage, which hears of targets that left it as well.
TouchProcessor::Objects TouchProcessor::wayOf(DisplayObject& target) const
{
    Objects way;
    // The way is fixed before listeners run, and its references keep the objects alive even if a
    // listener removes them.
    for (DisplayObject* object = &target; object; object = object->parent())
        way.push_back(Ref(object));
    if (way.back() != &stage)
        way.push_back(Ref<DisplayObject>(&stage));
    return way;
}

// Each object once, the deepest first.
std::vector<TouchProcessor::Hearer> TouchProcessor::hearersOn(const std::vector<Objects>& ways)
{
    std::vector<Hearer> hearers;
    for (const Objects& way : ways) {
        for (size_t i = 0; i < way.size(); ++i) {
            DisplayObject* object = way[i].get();
            // Depth counts from the upper end: on the way button, panel, stage they get 3, 2 and
            // 1. An object shared by several ways keeps its first entry.
            if (std::none_of(hearers.begin(), hearers.end(),
                             [&](const Hearer& hearer) { return hearer.object == object; }))
                hearers.push_back({object, way.size() - i});
        }
    }
    // Stable, so objects of equal depth stay in the order of their targets.
    std::stable_sort(hearers.begin(), hearers.end(),
                     [](const Hearer& a, const Hearer& b) { return a.depth > b.depth; });
    return hearers;
}

TouchEvent TouchProcessor::newEvent() const
{
    std::vector<Touch> touches;
    // A resting mouse is left out unless it moved in this step, so events caused by fingers don't
    // report it as hovering.
    std::copy_if(present.begin(), present.end(), std::back_inserter(touches),
                 [this](const Touch& touch) { return touch.phase != TouchPhase::Hover || hoverMoved; });
    return {std::move(touches), shiftKey, ctrlKey};
}

}

#pragma once

#include "platform/display/Touch.h"

namespace quenbrook {

// Turns what fingers and the mouse did into touch events. Each object on the way of a changed touch hears
// one event a step, however many fingers lead to it.
class TouchProcessor {
public:
    // Its number; fingers have others.
    static constexpr int MOUSE = 0;

    explicit TouchProcessor(Stage& stage) : stage(stage) {}

    // Collected for the next `process`, points in stage units. A mouse that isn't down hovers.
    void press(int id, Point point) { changes.push_back({id, TouchPhase::Began, point}); }
    void move(int id, Point point) { changes.push_back({id, TouchPhase::Moved, point}); }
    void release(int id, Point point);
    // The mouse left the window.
    void leave() { changes.push_back({MOUSE, TouchPhase::Stationary, {}}); }
    // What fingers press now is let go without a click. The stage alone hears where they go on to.
    void letGo();
    void setKeys(bool shift, bool ctrl)
    {
        shiftKey = shift;
        ctrlKey = ctrl;
    }

    // Sends what was collected, in order. Moves of one finger may be merged, nothing else is.
    void process(double timestamp);

    // Fingers now down and the hovering mouse.
    const std::vector<Touch>& touches() const { return present; }

    // Called for each press before anybody hears it.
    Callback<const Touch&> onPress;

private:
    struct Change {
        int id;
        TouchPhase phase;
        Point point;
    };
    using Objects = std::vector<Ref<DisplayObject>>;
    struct Hearer {
        DisplayObject* object;
        size_t depth;
    };

    std::vector<Change> takeStep();
    void apply(const Change& change, double timestamp);
    void press(const Change& change, double timestamp);
    void hover(const Change& change, double timestamp);
    Touch* find(int id);

    void send();
    Objects wayOf(DisplayObject& target) const;
    static std::vector<Hearer> hearersOn(const std::vector<Objects>& ways);
    static void dropFrom(std::vector<Hearer>& hearers, const std::vector<Objects>& ways,
                         const DisplayObject& stopper);
    TouchEvent newEvent() const;

    Stage& stage;
    std::vector<Change> changes;
    std::vector<Touch> present;
    // Of the touches that changed in this step, and those that the mouse left.
    Objects targets;
    bool hoverMoved = false;
    bool shiftKey = false;
    bool ctrlKey = false;
};

}

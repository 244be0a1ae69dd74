#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

// A container with a size of its own, drawn late: changes are collected and drawn once a frame, outer
// controls before inner ones. Whoever reads a measure that depends on them calls `validate` first.
class Control : public Sprite {
public:
    // Once, from the first layout pass on the stage.
    static constexpr auto CREATION_COMPLETE = "creationComplete";
    static constexpr auto CHANGE = "change";

    // What is to be drawn anew.
    static constexpr unsigned SIZE = 1;
    static constexpr unsigned DATA = 2;
    static constexpr unsigned ALL = ~0u;

    // In its own units. Its bounds are this rectangle, whatever its children cover.
    void setSize(double width, double height);
    void setWidth(double value) override;
    void setHeight(double value) override;

    void invalidate(unsigned what = ALL);
    // Also asked by `draw`.
    bool isInvalid(unsigned what = ALL) const { return ((invalid | drawing) & what) != 0; }
    // Draws now what is invalid, on the stage or off it.
    void validate();
    // Drawn once.
    bool isCreated() const { return created; }

    Rectangle getBounds(const DisplayObject* space) const override;

protected:
    void onMade() override;

    // Once, before the first drawing.
    virtual void initialize() {}
    virtual void draw() {}

    Point size() const { return extent; }

private:
    friend class LayoutPass;

    void enlist();

    Point extent;
    unsigned invalid = ALL;
    unsigned drawing = 0;
    bool created = false;
    bool isComplete = false;
    bool isEnlisted = false;
};

}

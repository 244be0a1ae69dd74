#pragma once

#include "platform/display/DisplayObjectContainer.h"

namespace quenbrook {

class Display;

// The new size of the window in device pixels.
struct ResizeEvent : Event {
    ResizeEvent(double width, double height) : Event("resize"), width(width), height(height) {}
    double width;
    double height;
};

class KeyboardEvent : public Event {
public:
    static constexpr auto KEY_DOWN = "keyDown";
    static constexpr auto KEY_UP = "keyUp";

    KeyboardEvent(std::string type, int keyCode) : Event(std::move(type)), keyCode(keyCode) {}
    const int keyCode;
};

// Top of the tree: the root is child 0, overlays of the whole screen lie above it. Sends "enterFrame"
// (data: elapsed seconds), "resize", keys, and hears every touch. Untouchable, it is the touch lock.
class Stage : public DisplayObjectContainer {
public:
    static constexpr auto ENTER_FRAME = "enterFrame";
    static constexpr auto RESIZE = "resize";

    explicit Stage(Display& display) : owner(display) {}

    Display& display() const { return owner; }

    // Logical size in whole units, set apart from the view port.
    int stageWidth() const { return size.width; }
    int stageHeight() const { return size.height; }
    void setStageWidth(int value);
    void setStageHeight(int value);
    int color() const { return background; }
    void setColor(int rgb);

    DisplayObject* hitTest(Point localPoint) override;

private:
    Stage* asStage() override { return this; }

    struct {
        int width = 0;
        int height = 0;
    } size;
    int background = 0;
    Display& owner;
};

}

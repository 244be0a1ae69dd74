/*
 * Gives each kind of input its own event, with the data as constants that the constructor sets, so
 * that all listeners of one event see the same values. The type text tells apart events of one
 * kind, such as a pointer that goes down, moves or is lifted.
 */
#pragma once

#include "platform/base/Event.h"
#include "platform/base/Geometry.h"

namespace quenbrook {

// A finger or the mouse, in device pixels.
struct PointerEvent : Event {
    PointerEvent(std::string type, int id, Point point, bool shiftKey, bool ctrlKey)
        : Event(std::move(type)), id(id), point(point), shiftKey(shiftKey), ctrlKey(ctrlKey)
    {
    }
    const int id;
    // A pointer that leaves the window is sent with a default point, so this says nothing then.
    const Point point;
    const bool shiftKey;
    const bool ctrlKey;
};

struct WheelEvent : Event {
    // One notch towards the user gives -3, half a notch away from the user 1.5.
    WheelEvent(std::string type, double delta) : Event(std::move(type)), delta(delta) {}
    // 3 a notch, positive away from the user.
    const double delta;
};

struct KeyEvent : Event {
    KeyEvent(std::string type, int keyCode) : Event(std::move(type)), keyCode(keyCode) {}
    const int keyCode;
};

// What the keyboard wrote, after the system's input method.
struct TextEvent : Event {
    TextEvent(std::string type, std::string text) : Event(std::move(type)), text(std::move(text)) {}
    const std::string text;
};

// Carries a text and a flag in place of the exception, so it doesn't depend on how long that
// lives.
struct UncaughtErrorEvent : Event {
    UncaughtErrorEvent(std::string type, std::string message, bool isSecurityError)
        : Event(std::move(type)), message(std::move(message)), isSecurityError(isSecurityError)
    {
    }
    const std::string message;
    const bool isSecurityError;
};

// Letters have the code of their capital.
struct KeyCode {
    // Plain integers, to be compared with `keyCode` without a cast. The letter A, which has no
    // name here, is 65.
    static constexpr int BACKSPACE = 8;
    static constexpr int TAB = 9;
    static constexpr int ENTER = 13;
    static constexpr int SHIFT = 16;
    static constexpr int CONTROL = 17;
    static constexpr int ESCAPE = 27;
    static constexpr int SPACE = 32;
    static constexpr int END = 35;
    static constexpr int HOME = 36;
    static constexpr int LEFT = 37;
    static constexpr int UP = 38;
    static constexpr int RIGHT = 39;
    static constexpr int DOWN = 40;
    static constexpr int DELETE_KEY = 46;
    static constexpr int BELOW_ESCAPE = 192;
    // Of a phone.
    static constexpr int BACK = 16777238;
};

}

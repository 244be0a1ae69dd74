#pragma once

#include <string>

namespace quenbrook {

// Keys that nudge a registered object.
struct KeyboardDragScheme {
    int UpKey;
    int DownKey;
    int LeftKey;
    int RightKey;
    int EnterKey;
};

// Arrows and Enter; W, S, A, D and space.
inline constexpr KeyboardDragScheme DEFAULT_SCHEME{38, 40, 37, 39, 13};
inline constexpr KeyboardDragScheme WASDSPACE_SCHEME{87, 83, 65, 68, 32};

// An object that can be nudged with keys while it is being placed.
class IKeyboardDraggable {
public:
    virtual void onEnterClick(int key) = 0;
    virtual void onUpClick(int key) = 0;
    virtual void onDownClick(int key) = 0;
    virtual void onLeftClick(int key) = 0;
    virtual void onRightClick(int key) = 0;
    virtual std::string getInfoString() const = 0;

protected:
    ~IKeyboardDraggable() = default;
};

}

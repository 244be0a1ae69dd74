#pragma once

#include "platform/base/EventDispatcher.h"
#include "platform/runtime/NativeEvents.h"

#include <deque>
#include <functional>
#include <memory>

struct SDL_Window;

namespace quenbrook {

class NativeWindow;
struct Facts;

// What the system gives the application to show itself on, and what it tells of the outside world. Without a
// window tests tell the same things through the same operations.
class NativeStage : public EventDispatcher {
public:
    static constexpr auto ADDED_TO_STAGE = "addedToStage";
    static constexpr auto ENTER_FRAME = "enterFrame";
    static constexpr auto ACTIVATE = "activate";
    static constexpr auto DEACTIVATE = "deactivate";
    static constexpr auto EXITING = "exiting";
    static constexpr auto RESIZE = "resize";
    // What the window showed was lost.
    static constexpr auto EXPOSED = "exposed";
    // The system made a new graphics context in place of the old one.
    static constexpr auto GRAPHICS_RENEWED = "graphicsRenewed";
    static constexpr auto POINTER_DOWN = "pointerDown";
    static constexpr auto POINTER_MOVE = "pointerMove";
    static constexpr auto POINTER_UP = "pointerUp";
    // The mouse left the window.
    static constexpr auto POINTER_LEAVE = "pointerLeave";
    // After the display list has seen the end of the same touch.
    static constexpr auto MOUSE_UP = "mouseUp";
    // The right mouse button.
    static constexpr auto CONTEXT_MENU = "contextMenu";
    static constexpr auto MOUSE_WHEEL = "mouseWheel";
    static constexpr auto KEY_DOWN = "keyDown";
    static constexpr auto KEY_UP = "keyUp";
    static constexpr auto TEXT_ENTERED = "textEntered";
    static constexpr auto UNCAUGHT_ERROR = "uncaughtError";

    static constexpr int MOUSE = 0;

    explicit NativeStage(Facts& facts);

    // In device pixels.
    int width() const { return size.width; }
    int height() const { return size.height; }

    // "normal" or "fullScreenInteractive". The window of a web build follows. On a phone the system decides
    // how much of the screen there is, so there it is only remembered.
    const std::string& displayState() const { return state; }
    void setDisplayState(std::string value);

    // Behind the display.
    int color() const { return background; }
    void setColor(int rgb) { background = rgb; }

    void setPointerShown(bool value);
    void setHandPointer(bool value);

    // Text is entered while an input has the focus. The system keeps the line in this place free.
    void startTextEntry(const Rectangle& line);
    void stopTextEntry();

    // None in a headless run. The graphics context and its frames belong to the display.
    SDL_Window* window() const;

    // What has happened. It is heard on the next turn, in this order.
    void press(int id, Point point);
    void move(int id, Point point);
    void lift(int id, Point point);
    void leave();
    void askForMenu(Point point);
    void turnWheel(double notches);
    void pressKey(int keyCode);
    void releaseKey(int keyCode);
    void enterText(std::string text);
    void setKeysHeld(bool shift, bool ctrl);
    void resize(int width, int height);
    void expose();
    void renewGraphics();
    void activate();
    void deactivate();
    // A screen of the system lies over the application, which isn't active until the last one has gone.
    void cover();
    void uncover();
    void closeWindow();

    void dispose() override;

protected:
    void onMade() override;
    ~NativeStage() override;

private:
    void happened(std::function<void()> arrival) { arrivals.push_back(std::move(arrival)); }
    void hearArrivals();
    void sendMouseUps();
    void updateActive();

    Facts& facts;
    std::unique_ptr<NativeWindow> ownWindow;
    std::deque<std::function<void()>> arrivals;
    int endedTouches = 0;
    bool isAdded = false;
    bool isHidden = false;
    int covers = 0;
    bool shiftKey = false;
    bool ctrlKey = false;

    struct {
        int width;
        int height;
    } size;
    std::string state;
    int background = 0;
};

}

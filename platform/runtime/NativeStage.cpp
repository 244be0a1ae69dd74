/*
 * Collects what the window and the system report and sends it out as events, once a turn. Methods
 * such as `press`, `resize` and `cover` hand a closure to `happened` in place of acting at once;
 * `hearArrivals` runs the waiting closures in order in the first phase. `sendMouseUps` follows in
 * the next phase, with one event for each pointer lifted. The window exists only when the facts
 * aren't headless, so whatever needs it checks for it first.
 */
#include "platform/runtime/NativeStage.h"

#include "platform/base/Run.h"
#include "platform/runtime/Application.h"
#include "platform/runtime/Facts.h"
#include "platform/runtime/Loop.h"
#include "platform/runtime/NativeWindow.h"

#include <SDL.h>

namespace quenbrook {

NativeStage::NativeStage(Facts& facts)
    : facts(facts),
      size{facts.windowWidth, facts.windowHeight},
      state(facts.isFullScreen ? "fullScreenInteractive" : "normal")
{
}

NativeStage::~NativeStage() = default;

void NativeStage::onMade()
{
    EventDispatcher::onMade();
    if (!facts.isHeadless) {
        ownWindow = std::make_unique<NativeWindow>(*this, facts);
        // The system may have given the window another size than the facts asked for.
        size = {ownWindow->width(), ownWindow->height()};
    }
    // The first in both phases: the display handles the touches of this turn between them.
    Loop::current().join(Phase::NATIVE_EVENTS, Callback(this, &NativeStage::hearArrivals));
    Loop::current().join(Phase::RESULTS, Callback(this, &NativeStage::sendMouseUps));
}

void NativeStage::dispose()
{
    EventDispatcher::dispose();
    // The window ends here and not with the destructor; from now on `window` gives null and the
    // calls meant for it do nothing.
    ownWindow = nullptr;
}

void NativeStage::setDisplayState(std::string value)
{
    if (value == state)
        return;
    // Changes at once, so asking for the same state again returns early, while the events about
    // the size come through the queue. For builds off the web the text is all that changes.
    state = std::move(value);
    if (!facts.isWeb())
        return;
    const bool isFull = state != "normal";
    if (ownWindow)
        ownWindow->setFullScreen(isFull);
    else
        resize(isFull ? facts.screenWidth : facts.windowWidth,
               isFull ? facts.screenHeight : facts.windowHeight);
    // Also where the window was as large as the screen.
    happened([this] { dispatchEventWith(RESIZE); });
}

SDL_Window* NativeStage::window() const
{
    return ownWindow ? ownWindow->handle() : nullptr;
}

void NativeStage::hearArrivals()
{
    if (ownWindow)
        ownWindow->collectEvents();
    // Sound alone makes SDL take the system's wish to end the program.
    else if (SDL_WasInit(SDL_INIT_EVENTS) && SDL_QuitRequested())
        closeWindow();
    // True only on the first turn. It comes before the arrivals, so listeners can set themselves
    // up before the first input.
    if (!std::exchange(isAdded, true))
        dispatchEventWith(ADDED_TO_STAGE);
    // What arrives meanwhile waits for the next turn.
    for (size_t left = arrivals.size(); left > 0 && !arrivals.empty(); --left) {
        // Taken out before it runs, because the closure may add arrivals or run a turn of its own
        // that empties the queue. That is also why the loop checks for an empty queue besides its
        // count.
        auto arrival = std::move(arrivals.front());
        arrivals.pop_front();
        guarded(arrival);
    }
    dispatchEventWith(ENTER_FRAME);
}

void NativeStage::sendMouseUps()
{
    // Set to 0 before sending, so that pointers lifted during these events are counted afresh.
    for (int left = std::exchange(endedTouches, 0); left > 0; --left)
        dispatchEventWith(MOUSE_UP);
}

void NativeStage::press(int id, Point point)
{
    // The pointer's id and place are copied now, but the held keys are read when the closure runs.
    // A `setKeysHeld` that was queued earlier has taken effect by then, so the keys fit the order
    // of the input. The other pointer events do the same.
    happened([=, this] { dispatchEvent(PointerEvent(POINTER_DOWN, id, point, shiftKey, ctrlKey)); });
}

void NativeStage::move(int id, Point point)
{
    happened([=, this] { dispatchEvent(PointerEvent(POINTER_MOVE, id, point, shiftKey, ctrlKey)); });
}

void NativeStage::lift(int id, Point point)
{
    happened([=, this] {
        // Counted on delivery and not on the call, so the mouse-up comes in the same turn as its
        // POINTER_UP, after it.
        ++endedTouches;
        dispatchEvent(PointerEvent(POINTER_UP, id, point, shiftKey, ctrlKey));
    });
}

void NativeStage::leave()
{
    happened([this] { dispatchEvent(PointerEvent(POINTER_LEAVE, MOUSE, {}, shiftKey, ctrlKey)); });
}

void NativeStage::askForMenu(Point point)
{
    happened([=, this] { dispatchEvent(PointerEvent(CONTEXT_MENU, MOUSE, point, shiftKey, ctrlKey)); });
}

void NativeStage::turnWheel(double notches)
{
    happened([=, this] { dispatchEvent(WheelEvent(MOUSE_WHEEL, notches * 3)); });
}

void NativeStage::pressKey(int keyCode)
{
    happened([=, this] {
        // Has a name because it is asked after the dispatch whether a listener prevented the
        // default. If none did, the back key minimises the window.
        KeyEvent event(KEY_DOWN, keyCode);
        dispatchEvent(event);
        if (keyCode == KeyCode::BACK && !event.isDefaultPrevented() && ownWindow)
            ownWindow->minimise();
    });
}

void NativeStage::releaseKey(int keyCode)
{
    happened([=, this] { dispatchEvent(KeyEvent(KEY_UP, keyCode)); });
}

void NativeStage::enterText(std::string text)
{
    happened([this, text = std::move(text)] { dispatchEvent(TextEvent(TEXT_ENTERED, text)); });
}

void NativeStage::setKeysHeld(bool shift, bool ctrl)
{
    happened([=, this] {
        shiftKey = shift;
        ctrlKey = ctrl;
    });
}

void NativeStage::resize(int width, int height)
{
    happened([=, this] {
        // Compared on delivery, with the size that earlier arrivals have left. Two equal reports
        // in one turn thus send one RESIZE.
        if (width == size.width && height == size.height)
            return;
        size = {width, height};
        dispatchEventWith(RESIZE);
    });
}

void NativeStage::expose()
{
    happened([this] { dispatchEventWith(EXPOSED); });
}

void NativeStage::renewGraphics()
{
    happened([this] { dispatchEventWith(GRAPHICS_RENEWED); });
}

void NativeStage::activate()
{
    happened([this] {
        isHidden = false;
        updateActive();
    });
}

void NativeStage::deactivate()
{
    happened([this] {
        isHidden = true;
        updateActive();
    });
}

void NativeStage::cover()
{
    happened([this] {
        // A count and not a flag, as covers can overlap: after two covers and one `uncover`, 1 is
        // left and the application stays inactive. Each `cover` needs its `uncover`.
        ++covers;
        updateActive();
    });
}

void NativeStage::uncover()
{
    happened([this] {
        --covers;
        updateActive();
    });
}

void NativeStage::updateActive()
{
    // Either reason is enough to make it inactive: activating a window that is still covered
    // changes nothing.
    Application::current().setActive(!isHidden && covers == 0);
}

void NativeStage::closeWindow()
{
    // Waits in the queue like the rest, so input that arrived earlier is still handled before the
    // exit.
    happened([] { Application::current().exit(0); });
}

// Without a window this does nothing, as do the three calls below, so callers needn't ask whether
// there is one.
void NativeStage::setPointerShown(bool value)
{
    if (ownWindow)
        ownWindow->setPointerShown(value);
}

void NativeStage::setHandPointer(bool value)
{
    if (ownWindow)
        ownWindow->setHandPointer(value);
}

void NativeStage::startTextEntry(const Rectangle& line)
{
    if (ownWindow)
        ownWindow->startTextEntry(line);
}

void NativeStage::stopTextEntry()
{
    if (ownWindow)
        ownWindow->stopTextEntry();
}

}

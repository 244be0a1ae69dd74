/*
 * Joins the native stage to the retained tree: input, ticks and sizes come in from the runtime,
 * the tree hears events and is painted. onMade builds the parts in a fixed order, then listen
 * hooks them into four phases of the loop, for touches, frames, drawing and presenting. start and
 * stop flip a flag that input, frames and drawing ask. Pointer places go through the view port
 * before they reach the touch processor.
 */
#include "platform/display/Display.h"

#include "platform/display/Renderer.h"
#include "platform/display/TouchProcessor.h"
#include "platform/runtime/NativeEvents.h"
#include "platform/runtime/NativeStage.h"
#include "platform/runtime/Runtime.h"

#include <stdexcept>

namespace quenbrook {

namespace {

// Set by onMade and cleared only by the display it points to, so that the late end of an older
// display leaves a newer one in place.
Display* currentDisplay = nullptr;

}

Display::Display(Runtime& runtime) : runtime(runtime) {}

Display::~Display()
{
    if (currentDisplay == this)
        currentDisplay = nullptr;
}

Display& Display::current()
{
    if (!currentDisplay)
        throw std::logic_error("no display exists");
    return *currentDisplay;
}

bool Display::exists()
{
    return currentDisplay != nullptr;
}

void Display::onMade()
{
    EventDispatcher::onMade();
    currentDisplay = this;
    // The stage comes first: the touch processor is built on it and resize writes its size.
    // Without a window the painter stays null, which drawsEachFrame and drawNow ask for.
    top = make<Stage>(*this);
    fingers = std::make_unique<TouchProcessor>(*top);
    NativeStage& native = runtime.nativeStage();
    if (SDL_Window* window = native.window())
        painter = std::make_unique<Renderer>(*window);
    resize(native.width(), native.height());
    listen();
}

void Display::listen()
{
    NativeStage& native = runtime.nativeStage();
    for (const char* type : {NativeStage::POINTER_DOWN, NativeStage::POINTER_MOVE, NativeStage::POINTER_UP,
                             NativeStage::POINTER_LEAVE})
        native.addEventListener(type, Callback(this, &Display::onPointer));
    native.addEventListener(NativeStage::KEY_DOWN, Callback(this, &Display::onKey));
    native.addEventListener(NativeStage::KEY_UP, Callback(this, &Display::onKey));
    native.addEventListener(NativeStage::RESIZE, Callback(this, [this] {
                                NativeStage& native = runtime.nativeStage();
                                resize(native.width(), native.height());
                            }));

    Loop& loop = runtime.loop();
    loop.join(Phase::NATIVE_EVENTS, Callback(this, &Display::processTouches));
    loop.join(Phase::FRAME, Callback(this, &Display::advanceFrame));
    loop.join(Phase::DRAWING, Callback(this, &Display::draw));
    loop.join(Phase::PRESENTING, Callback(this, &Display::present));
}

void Display::dispose()
{
    Ref<Display> keep(this);
    running = false;
    if (top)
        top->dispose();
    EventDispatcher::dispose();
    painter = nullptr;
    if (currentDisplay == this)
        currentDisplay = nullptr;
}

void Display::start()
{
    running = true;
}

void Display::stop()
{
    running = false;
    wasStopped = true;
}

void Display::setViewPort(const Rectangle& rectangle)
{
    port = rectangle;
}

double Display::contentScaleFactor() const
{
    // A view port 1600 pixels wide over a stage of 800 units gives 2. A stage without width gives
    // 1 instead of a division by zero.
    return top->stageWidth() > 0 ? port.width / top->stageWidth() : 1;
}

Point Display::toStage(Point pixels) const
{
    if (port.isEmpty())
        return pixels;
    // With a port at x 100 that is 800 wide and a stage of 400 units, pixel 500 becomes (500 -
    // 100) * 400 / 800 = 200.
    return {(pixels.x - port.x) * top->stageWidth() / port.width,
            (pixels.y - port.y) * top->stageHeight() / port.height};
}

void Display::resize(double width, double height)
{
    // Port and stage size are set before the event, so that a listener can replace both. While the
    // root is still to be built the event is held back; createRoot sends it then.
    port = {0, 0, width, height};
    top->setStageWidth(static_cast<int>(width));
    top->setStageHeight(static_cast<int>(height));
    if (!rootFactory)
        top->dispatchEvent(ResizeEvent(width, height));
}

void Display::onPointer(const PointerEvent& event)
{
    // Only the end of what began before a pause is made up.
    if (!running && event.type != NativeStage::POINTER_UP)
        return;
    Point point = toStage(event.point);
    fingers->setKeys(event.shiftKey, event.ctrlKey);
    if (event.type == NativeStage::POINTER_DOWN)
        fingers->press(event.id, point);
    else if (event.type == NativeStage::POINTER_MOVE)
        fingers->move(event.id, point);
    else if (event.type == NativeStage::POINTER_UP)
        fingers->release(event.id, point);
    else
        fingers->leave();
}

void Display::onKey(KeyEvent& event)
{
    if (!running)
        return;
    bool isDown = event.type == NativeStage::KEY_DOWN;
    KeyboardEvent heard(isDown ? KeyboardEvent::KEY_DOWN : KeyboardEvent::KEY_UP, event.keyCode);
    top->dispatchEvent(heard);
    // Carries the decision of a listener in the tree back to the native event.
    if (heard.isDefaultPrevented())
        event.preventDefault();
}

void Display::processTouches()
{
    if (running)
        fingers->process(runtime.clock().microseconds() / 1e6);
}

// wasStopped starts out true, so the first running frame is capped at Loop::TURN just as the first
// one after a pause is.
void Display::advanceFrame(double seconds)
{
    if (!running)
        return;
    // The time of a pause isn't made up.
    if (std::exchange(wasStopped, false))
        seconds = std::min(seconds, Loop::TURN);
    if (rootFactory)
        createRoot();
    // Stored before anything is told, so that listeners and clock members read the length of this
    // very frame from frameTime.
    frameSeconds = seconds;
    top->dispatchEventWith(Stage::ENTER_FRAME, seconds);
    frameClock.advanceTime(seconds);
}

void Display::createRoot()
{
    // Emptying the member first makes root() look at the stage's children and lets resize send its
    // events again, both before ROOT_CREATED is heard.
    auto factory = std::exchange(rootFactory, nullptr);
    top->addChildAt(factory(), 0);
    dispatchEventWith(ROOT_CREATED);
    top->dispatchEvent(ResizeEvent(port.width, port.height));
}

void Display::drawNow()
{
    if (!painter)
        return;
    painter->drawStage(*top, port);
    painter->present();
}

void Display::draw()
{
    if (running && drawsEachFrame())
        painter->drawStage(*top, port);
}

void Display::present()
{
    if (drawsEachFrame())
        painter->present();
}

}

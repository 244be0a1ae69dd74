/*
 * Keeps one overlay for each run and puts its pointer listeners ahead of the display's. A press
 * goes to the control under the point, and that control then gets the moves and the release of the
 * same pointer, wherever they happen. Events that a control takes are stopped; the others go on to
 * the display.
 */
#include "platform/display/Overlay.h"

#include "platform/base/Run.h"
#include "platform/runtime/NativeStage.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

// The display hears the pointer after the overlay.
constexpr int BEFORE_THE_DISPLAY = 1000;

struct Present {
    Present() = default;
    Present(Present&&) = default;
    // Ends the overlay together with the run's entry that holds it.
    ~Present()
    {
        if (overlay)
            overlay->dispose();
    }
    Ref<Overlay> overlay;
};

const PerRun<Present> present;

}

Overlay& Overlay::current()
{
    Ref<Overlay>& overlay = present->overlay;
    if (!overlay)
        overlay = make<Overlay>();
    return *overlay;
}

bool Overlay::exists()
{
    // Asks without making an overlay, unlike current().
    return RunScope::exists() && present->overlay;
}

void Overlay::onMade()
{
    Sprite::onMade();
    NativeStage& native = Runtime::current().nativeStage();
    native.addEventListener(NativeStage::POINTER_DOWN, Callback(this, &Overlay::onPointerDown),
                            BEFORE_THE_DISPLAY);
    native.addEventListener(NativeStage::POINTER_MOVE, Callback(this, &Overlay::onPointerMove),
                            BEFORE_THE_DISPLAY);
    native.addEventListener(NativeStage::POINTER_UP, Callback(this, &Overlay::onPointerUp),
                            BEFORE_THE_DISPLAY);
    native.addEventListener(NativeStage::MOUSE_WHEEL, Callback(this, &Overlay::onWheel), BEFORE_THE_DISPLAY);
}

OverlayControl* Overlay::controlAt(Point point)
{
    // The hit is often a child, such as a button's text, so the way leads up to the nearest
    // control.
    for (DisplayObject* object = hitTest(point); object; object = object->parent())
        if (auto* control = dynamic_cast<OverlayControl*>(object))
            return control;
    return nullptr;
}

void Overlay::onPointerDown(PointerEvent& event)
{
    lastPoint = event.point;
    // While one pointer holds a control, the press of a second one is not taken and passes on.
    if (pressed.alive())
        return;
    pressed = controlAt(event.point);
    if (!pressed)
        return;
    pointer = event.id;
    event.stopImmediatePropagation();
    pressed->onPress(pressed->globalToLocal(event.point));
}

void Overlay::onPointerMove(PointerEvent& event)
{
    lastPoint = event.point;
    if (!pressed.alive() || event.id != pointer)
        return;
    event.stopImmediatePropagation();
    pressed->onDrag(pressed->globalToLocal(event.point));
}

void Overlay::onPointerUp(PointerEvent& event)
{
    if (!pressed || event.id != pointer)
        return;
    event.stopImmediatePropagation();
    // Cleared before the control hears of it, so the overlay is ready for the next press whatever
    // onRelease() does.
    Weak<OverlayControl> released = std::exchange(pressed, {});
    if (released.alive())
        released->onRelease(released->globalToLocal(event.point));
}

void Overlay::onWheel(WheelEvent& event)
{
    // The place is that of the last press or move, as pointer releases don't update it.
    OverlayControl* control = controlAt(lastPoint);
    if (!control)
        return;
    event.stopImmediatePropagation();
    control->onWheel(event.delta);
}

}

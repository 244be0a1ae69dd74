#pragma once

#include "platform/display/OverlayItems.h"
#include "platform/runtime/NativeEvents.h"

namespace quenbrook {

// A second small tree above the stage, in device pixels. It shows before the display's root exists, while the
// display is stopped and while the textures of a lost context are missing. Text areas and buttons take the
// pointer, the rest lets it through to the stage.
class Overlay : public Sprite {
public:
    // Of the present run.
    static Overlay& current();
    static bool exists();

protected:
    void onMade() override;

private:
    void onPointerDown(PointerEvent& event);
    void onPointerMove(PointerEvent& event);
    void onPointerUp(PointerEvent& event);
    void onWheel(WheelEvent& event);
    OverlayControl* controlAt(Point point);

    // The one that took a press, and whose press that was.
    Weak<OverlayControl> pressed;
    int pointer = 0;
    Point lastPoint;
};

}

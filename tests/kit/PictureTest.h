#pragma once

#include "platform/display/Image.h"
#include "platform/display/Renderer.h"
#include "tests/kit/ScreenTest.h"

namespace quenbrook {

// A screen with a window that nobody sees, to look at what is drawn: a pixel a unit, black where nothing is.
class PictureTest : public ScreenTest {
protected:
    PictureTest();

    // Draws a frame.
    void look();
    // 0xRRGGBB in the last frame.
    int colorAt(int x, int y) const { return static_cast<int>(frame.at(x, y) & 0xFFFFFF); }
    // Whether each channel is within `tolerance` of the other's.
    static bool isAbout(int color, int other, int tolerance = 3);

    Renderer& renderer() { return *display->renderer(); }
    Ref<Image> addImage(Ref<Texture> texture, Point place = {}, DisplayObjectContainer* parent = nullptr);

    // Red and green above blue and white, each a quarter of the picture.
    static Pixels quarters(int side);

private:
    Pixels frame;
};

}

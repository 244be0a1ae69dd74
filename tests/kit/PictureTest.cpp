/*
 * Opens the screen test with a window as large as the display that ScreenTest sets up, and reads
 * drawn pixels back. The frame is kept until the next look(), so a change on the stage shows in
 * colorAt() only after another one.
 */
#include "tests/kit/PictureTest.h"

#include <GLES3/gl3.h>

namespace quenbrook {

namespace {

Facts withWindow()
{
    Facts facts;
    facts.isHeadless = false;
    facts.windowWidth = 1000;
    facts.windowHeight = 600;
    return facts;
}

}

PictureTest::PictureTest() : ScreenTest(withWindow()) {}

void PictureTest::look()
{
    step();
    frame = renderer().readPixels();
    EXPECT_EQ(glGetError(), unsigned{GL_NO_ERROR});
}

// Channels are compared one by one: 0xFF0000 and 0xFC0000 differ by 3 in red and pass by default,
// while 0xFB0000 fails.
bool PictureTest::isAbout(int color, int other, int tolerance)
{
    for (int shift = 0; shift < 24; shift += 8)
        if (std::abs((color >> shift & 0xFF) - (other >> shift & 0xFF)) > tolerance)
            return false;
    return true;
}

Ref<Image> PictureTest::addImage(Ref<Texture> texture, Point place, DisplayObjectContainer* parent)
{
    auto image = make<Image>(std::move(texture));
    image->moveTo(place);
    return (parent ? parent : &stage())->addChild(image);
}

Pixels PictureTest::quarters(int side)
{
    Pixels pixels{side, side, {}};
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            // In the upper right only isRight holds, which gives green. In the lower right both
            // hold, and as they are equal red is set too, which gives white.
            bool isRight = x >= side / 2, isLower = y >= side / 2;
            auto channel = [](bool isOn) { return static_cast<uint8_t>(isOn ? 255 : 0); };
            pixels.rgba.insert(pixels.rgba.end(),
                               {channel(isRight == isLower), channel(isRight), channel(isLower), 255});
        }
    }
    return pixels;
}

}

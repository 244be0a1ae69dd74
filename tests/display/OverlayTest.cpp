/*
 * Checks the layer that lies above the stage: which touches it takes, how its text area scrolls,
 * and that its pictures show without help from the display. Touches enter through the native stage
 * and are handled in the next step. The picture test stops the display and then loses the context,
 * so that what is still drawn can come from the overlay alone.
 */
#include "platform/display/Overlay.h"
#include "platform/data/PictureEncoder.h"
#include "platform/display/Fonts.h"
#include "platform/display/Touch.h"
#include "platform/runtime/NativeStage.h"
#include "tests/kit/FixedFont.h"
#include "tests/kit/PictureTest.h"

using namespace quenbrook;

namespace {

struct OverlayTest : ScreenTest {
    // Press, move and lift all arrive before one step, so they have to be handled in order and
    // none may be dropped.
    void tap(Point from, Point to)
    {
        NativeStage& native = runtime->nativeStage();
        native.press(1, from);
        native.move(1, to);
        native.lift(1, to);
        step();
    }
};

}

TEST_F(OverlayTest, ControlsTakeThePointerAndTheRestLetsItThrough)
{
    int clicks = 0, touches = 0;
    addQuad("below", {0, 0, 1000, 600})->addEventListener(TouchEvent::TOUCH, Callback([&] { ++touches; }));
    Overlay& overlay = Overlay::current();
    // A plain quad in the overlay covers the point tapped last, yet the touch has to reach the
    // stage below it.
    overlay.addChild(make<Quad>(500, 500));
    auto button = overlay.addChild(make<OverlayButton>(100, 40, "Yes", Callback([&] { ++clicks; })));
    button->moveTo({100, 100});

    tap({150, 120}, {160, 130});
    EXPECT_EQ(clicks, 1);
    // The button covers 100 to 200 by 100 to 140. A touch that began on it stays with it, so
    // lifting at 300, 300 neither clicks nor reaches the quad below.
    tap({150, 120}, {300, 300});
    EXPECT_EQ(clicks, 1) << "released elsewhere";
    EXPECT_EQ(touches, 0);
    tap({300, 300}, {300, 300});
    EXPECT_GT(touches, 0);
}

TEST_F(OverlayTest, LongTextsScroll)
{
    Fonts::add(fixedFont());
    auto area = Overlay::current().addChild(make<OverlayTextArea>(208, 128, 10));
    EXPECT_EQ(area->maxScrollPosition(), 0);
    std::string log;
    for (int i = 0; i < 1000; ++i)
        log += "line " + std::to_string(i) + "\n";
    area->setText(log);
    // 1000 line breaks make 1001 lines; less the ten in view, 991 is the last position.
    area->scrollToEnd();
    // Ten lines of 12 units, the last of them empty.
    EXPECT_EQ(area->scrollPosition(), 991);
    // Pulling the text down by 50 units goes back 50 / 12, a little over four lines: 991 - 4.17 =
    // 986.83, which is given as 986.
    tap({100, 50}, {100, 100});
    EXPECT_EQ(area->scrollPosition(), 986);
    // One notch of the wheel goes back three lines.
    runtime->nativeStage().turnWheel(1);
    step();
    EXPECT_EQ(area->scrollPosition(), 983);
    area->setScrollPosition(-5);
    EXPECT_EQ(area->scrollPosition(), 0);
}

class OverlayPicturesTest : public PictureTest {};

TEST_F(OverlayPicturesTest, ShowWhileTheDisplayStandsAndItsTexturesAreMissing)
{
    constexpr int RED = 0xFF0000, BLUE = 0x0000FF;
    addImage(Texture::fromColor(100, 100, BLUE));
    Overlay& overlay = Overlay::current();
    auto splash = make<OverlayPicture>();
    std::vector<std::string> told;
    // The type is captured by value, since the loop variable is gone when the event comes.
    for (const char* type : {OverlayPicture::COMPLETE, OverlayPicture::IO_ERROR})
        splash->addEventListener(type, Callback([&, type] { told.push_back(type); }));
    // Three bytes that are no picture have to end in an error event, and the same object has to
    // load properly afterwards.
    splash->load({1, 2, 3});
    EXPECT_TRUE(runtime->loop().runUntil([&] { return !told.empty(); }, 10));
    Pixels square = quarters(20);
    splash->load(PictureEncoder::png(square.width, square.height, square.rgba));
    EXPECT_TRUE(runtime->loop().runUntil([&] { return told.size() == 2; }, 10));
    EXPECT_EQ(told, (std::vector<std::string>{OverlayPicture::IO_ERROR, OverlayPicture::COMPLETE}));

    look();
    EXPECT_EQ(colorAt(5, 5), BLUE);
    // From here on the stage isn't drawn anew, but what it showed last has to stay visible around
    // the overlay.
    display->stop();
    overlay.addChild(splash);
    look();
    EXPECT_EQ(colorAt(5, 5), RED);
    EXPECT_EQ(colorAt(50, 50), BLUE);
    splash->setAlpha(0.5);
    look();
    // Half red over half blue; rounding may differ by a little.
    EXPECT_TRUE(isAbout(colorAt(5, 5), 0x800080));

    splash->setAlpha(1);
    // With priority 1 this listener runs before those of priority 0 and keeps the event from them,
    // so the stage's textures stay missing. The overlay's picture has to come back without them.
    renderer().surface().addEventListener(GraphicsSurface::CONTEXT_CREATED,
                                          Callback([](Event& event) { event.stopImmediatePropagation(); }),
                                          1);
    renderer().surface().loseContext();
    look();
    EXPECT_EQ(colorAt(5, 5), RED);
    EXPECT_EQ(colorAt(50, 50), 0);
    overlay.removeChild(splash.get());
    look();
    EXPECT_EQ(colorAt(5, 5), 0);
}

/*
 * Draws small scenes in a window and compares single pixels with the colours worked out by hand. A
 * test builds its scene, then expectSpots() has it drawn and reads the given spots, so each
 * property has to be set before that call. Spots mostly lie a few pixels on either side of an
 * edge, so that both a missing part and one that reaches too far are noticed. Later tests count
 * draw calls and listeners' calls instead, to see what is drawn again and what returns after a
 * lost context.
 */
#include "platform/display/Canvas.h"
#include "platform/display/Filter.h"
#include "platform/display/MeshBatch.h"
#include "platform/display/RenderTexture.h"
#include "platform/display/Sprite3D.h"
#include "platform/display/TextField.h"
#include "tests/kit/PictureTest.h"

#include <numbers>

using namespace quenbrook;

namespace {

constexpr int RED = 0xFF0000, GREEN = 0x00FF00, BLUE = 0x0000FF, WHITE = 0xFFFFFF, BLACK = 0;

class PicturesTest : public PictureTest {
protected:
    struct Spot {
        int x;
        int y;
        int color;
    };
    void expectSpots(const std::string& what, std::initializer_list<Spot> spots)
    {
        // Names the stage of the test in a failure, as one test calls this several times.
        SCOPED_TRACE(what);
        look();
        for (const Spot& spot : spots)
            EXPECT_TRUE(isAbout(colorAt(spot.x, spot.y), spot.color))
                << "at " << spot.x << ", " << spot.y << ": " << std::hex << colorAt(spot.x, spot.y)
                << " instead of " << spot.color;
    }

    // Quarters of 20 × 20: red and green above, blue and white below.
    Ref<Texture> four = Texture::fromPixels(quarters(40));
};

TEST_F(PicturesTest, ImagesAreCutStretchedAndRepeated)
{
    auto image = addImage(four, {100, 100});
    expectSpots("whole", {{101, 101, RED},
                          {138, 101, GREEN},
                          {101, 138, BLUE},
                          {138, 138, WHITE},
                          {99, 120, BLACK},
                          {141, 120, BLACK}});

    // Stretched to 200 × 100, the corners keep their 10 pixels.
    image->setScale9Grid(Rectangle{10, 10, 20, 20});
    // The middle 20 pixels are stretched over 110 to 290, so red meets green at 200, between the
    // spots at 195 and 205.
    image->setWidth(200);
    image->setHeight(100);
    expectSpots("nine slices",
                {{109, 109, RED}, {195, 105, RED}, {205, 105, GREEN}, {299, 199, WHITE}, {301, 150, BLACK}});
    image->setScale9Grid(std::nullopt);

    image->setTileGrid(Rectangle());
    // The second tile starts at 140 and is cut after 10 units, so just its left, red and blue part
    // is seen.
    image->setWidth(50);
    image->setHeight(40);
    expectSpots("tiles",
                {{105, 105, RED}, {135, 105, GREEN}, {145, 105, RED}, {149, 135, BLUE}, {151, 105, BLACK}});
    image->setTileGrid(std::nullopt);

    // The lower half of a region that is the right half of the sheet.
    image->setTexture(four->part({20, 0, 20, 40}));
    // The region is green above and white below. Moving the two upper corners to half its height
    // leaves only white, stretched over the unchanged 50 × 40. The coordinates count within the
    // region, not the sheet.
    image->setTexCoords(0, {0, 0.5});
    image->setTexCoords(1, {1, 0.5});
    expectSpots("cropped region", {{101, 101, WHITE}, {148, 101, WHITE}, {101, 138, WHITE}});

    // Only the middle of a picture of 80 × 80 is in the sheet.
    Rectangle whole{-20, -20, 80, 80};
    // The frame puts the pixels 20 units in from the corner, so they cover 320 to 360 and the
    // margin stays empty.
    auto trimmed = addImage(four->part({0, 0, 40, 40}, &whole), {300, 100});
    expectSpots("trimmed region", {{318, 140, BLACK}, {322, 122, RED}, {358, 158, WHITE}, {362, 140, BLACK}});
    // A quarter turn takes an offset x, y from the corner to -y, x: the red spot at 22, 22 lands
    // at 300 - 22, 100 + 22. The margin has to turn along.
    trimmed->setRotation(std::numbers::pi / 2);
    expectSpots("trimmed region, turned",
                {{278, 122, RED}, {278, 158, GREEN}, {242, 122, BLUE}, {290, 140, BLACK}});
}

TEST_F(PicturesTest, MasksCutWhateverTheirAngleAndDepth)
{
    // A list shows 100 × 100; in it a picture is uncovered by a turned mask beside it.
    auto list = addSprite("list", {100, 100});
    // The list cuts at 200, both across and down; the inner mask can narrow that but not widen it.
    list->setMask(make<Quad>(100, 100));
    auto row = addSprite("row", {0, 60}, list.get());
    auto picture = addQuad("picture", {0, 0, 80, 80}, row.get());
    auto window = addQuad("window", {40, 0, 40, 40}, row.get());
    // Turned about its upper left corner at 140, 160, the square becomes a diamond that is widest
    // near y = 188, from about 112 to 168. At y = 165 it spans just 135 to 145. It reaches below
    // 200, where the list's mask still cuts it.
    window->setRotation(std::numbers::pi / 4);
    picture->setMask(window);
    expectSpots("sibling in a list", {{140, 165, WHITE},
                                      {140, 198, WHITE},
                                      {140, 202, BLACK},
                                      {118, 165, BLACK},
                                      {162, 165, BLACK},
                                      {118, 188, WHITE}});

    // The mask's quads decide, not what they show.
    window->setRotation(0);
    window->setAlpha(0);
    expectSpots("transparent mask", {{142, 165, WHITE}, {138, 165, BLACK}});
    // A mask without area hides everything; it must not count as no mask.
    window->setWidth(0);
    expectSpots("mask without size", {{142, 165, BLACK}, {140, 165, BLACK}});

    // This mask has no parent, so it lies in the picture's own space, whose origin is at 100, 160.
    auto pieces = make<Sprite>();
    addQuad("left", {0, 0, 20, 40}, pieces.get());
    addQuad("across", {10, 10, 50, 10}, pieces.get());
    picture->setMask(pieces);
    // The spot at 115, 175 lies in both quads and must be as bright as the others: overlapping
    // parts of a mask count once.
    picture->setAlpha(0.5);
    expectSpots("mask of overlapping quads",
                {{105, 165, 0x808080}, {115, 175, 0x808080}, {150, 175, 0x808080}, {150, 165, BLACK}});
}

TEST_F(PicturesTest, BlendModesAndAlpha)
{
    stage().setColor(0x404040);
    auto quad = addQuad("quad", {0, 0, 10, 10});
    struct Case {
        BlendMode mode;
        int color;
        double alpha;
        int result;
    };
    // Over the grey of 40, normal blending gives red 80 + 20 = A0 and the rest 20. Adding gives 80
    // + 40 = C0, and alpha halves what is added. Multiplying gives 40 × 80 / FF = 20. Without
    // blending the colour replaces what was there.
    for (const Case& c : {Case{BlendMode::Auto, 0xFF0000, 0.5, 0xA02020},
                          {BlendMode::Add, 0x800010, 1, 0xC04050},
                          {BlendMode::Add, 0xFF0000, 0.5, 0xC04040},
                          {BlendMode::Multiply, 0x80FF00, 1, 0x204000},
                          {BlendMode::None, 0x204060, 1, 0x204060}}) {
        quad->setBlendMode(c.mode);
        quad->setColor(c.color);
        quad->setAlpha(c.alpha);
        expectSpots("mode " + std::to_string(static_cast<int>(c.mode)), {{5, 5, c.result}});
    }
}

TEST_F(PicturesTest, FiltersWorkOnPlainColours)
{
    auto grey = make<ColorMatrixFilter>();
    // A saturation of 0.3 remains. Red keeps 0.3 × 255 = 76.5, and all channels get 0.7 of the
    // grey value 76, about 53. That makes 130, 53, 53, or 823535.
    grey->adjustSaturation(-0.7);
    auto quad = addQuad("quad", {10, 10, 40, 40});
    quad->setColor(RED);
    quad->setFilter(grey);
    expectSpots("desaturated", {{30, 30, 0x823535}, {9, 30, BLACK}});
    // Over black, half the alpha halves the filtered colour; the filter must not work on a colour
    // already dimmed.
    quad->setAlpha(0.5);
    expectSpots("half transparent", {{30, 30, 0x411A1A}});
    quad->setAlpha(1);

    auto bright = make<ColorMatrixFilter>();
    bright->adjustBrightness(0.5);
    quad->setFilter(nullptr);
    // Black with an alpha of 0: the brightness added to it must not become visible.
    auto hole = addImage(Texture::fromColor(40, 40, 0, 0), {60, 10});
    hole->setFilter(bright);
    expectSpots("brightness leaves what is transparent", {{80, 30, BLACK}});
}

TEST_F(PicturesTest, KeptFilterFollowsItsObject)
{
    auto house = addSprite("house", {100, 100});
    auto wall = addQuad("wall", {0, 0, 40, 40}, house.get());
    wall->setColor(RED);
    auto grey = make<ColorMatrixFilter>();
    grey->adjustSaturation(-1);
    house->setFilter(grey);
    // Keeps the filtered picture, so later changes inside the house don't show until it is cached
    // again.
    grey->cache();
    // The grey value of pure red: 0.299 × 255 = 76, or 4C.
    constexpr int GREY = 0x4C4C4C;
    expectSpots("at first", {{120, 120, GREY}});

    // The new colour must stay unseen, while the new place and scale apply to the kept picture: it
    // now covers 200 to 280 by 100 to 180.
    wall->setColor(WHITE);
    house->moveTo({200, 100});
    house->setScale(2);
    expectSpots("moved", {{120, 120, BLACK}, {205, 105, GREY}, {275, 175, GREY}});
    // White stays white without saturation, so this tells the new picture from the old grey.
    grey->cache();
    expectSpots("kept anew", {{240, 140, WHITE}});
    wall->setColor(RED);
    // A disposed filter lets go of its object, which is drawn plainly again.
    grey->dispose();
    expectSpots("without filter", {{240, 140, RED}});
}

TEST_F(PicturesTest, TexturesToDrawInto)
{
    // The size counts units, so with a scale of 2 the paper still covers 100 to 140 on the stage.
    auto paper = RenderTexture::ofSize(40, 40, 2);
    auto picture = make<Image>(four);
    paper->draw(*picture);
    auto rubber = make<Quad>(10, 10);
    rubber->moveTo({5, 5});
    // Erasing takes alpha away from what the first draw left, which shows that a second draw adds
    // to the texture and doesn't start afresh. The hole reaches from 105 to 115.
    rubber->setBlendMode(BlendMode::Erase);
    paper->draw(*rubber);
    addImage(paper, {100, 100});
    expectSpots("erased", {{102, 102, RED}, {110, 110, BLACK}, {117, 117, RED}, {138, 138, WHITE}});

    // What lies left of and above its origin is on the snapshot, too.
    auto group = make<Sprite>();
    addQuad("part", {-30, -20, 10, 10}, group.get());
    // The corner tells where the texture belongs in the group's space. Without it, a caller could
    // not put the snapshot in place of the group.
    Snapshot snapshot = takeSnapshot(*group);
    EXPECT_EQ(snapshot.corner, Point(-30, -20));
    addImage(snapshot.texture, {200, 100});
    expectSpots("snapshot", {{205, 105, WHITE}, {212, 105, BLACK}});
}

TEST_F(PicturesTest, CardsTurnAboutTheirAxis)
{
    auto card = stage().addChild(make<Sprite3D>());
    card->moveTo({100, 100});
    // The axis runs through the middle of the image, at 100 on the stage, so the card covers 80 to
    // 120 and a half turn swaps its halves in place.
    card->setPivotX(20);
    addImage(four, {}, card.get());
    card->setRotationY(std::numbers::pi);
    expectSpots("mirrored", {{85, 105, GREEN}, {115, 105, RED}});
    // Seen from its edge the card has no width, and no stray line may remain.
    card->setRotationY(std::numbers::pi / 2);
    expectSpots("edge-on", {{100, 105, BLACK}, {99, 105, BLACK}});
}

TEST_F(PicturesTest, ScreensNeedFewDrawCalls)
{
    // Sheets, colours, masks and additive light alternate through many containers.
    std::vector<Ref<Texture>> sheets;
    for (int i = 0; i < 6; ++i)
        sheets.push_back(Texture::fromPixels(quarters(8)));
    for (size_t i = 0; i < 200; ++i) {
        auto group = addSprite("", {i * 4.0, i * 2.0});
        addImage(sheets[i % sheets.size()], {}, group.get());
        // Every other group adds its light; along with the masks and six textures this would break
        // up a simple batch.
        addQuad("", {10, 0, 5, 5}, group.get())->setBlendMode(i % 2 ? BlendMode::Add : BlendMode::Auto);
        group->setMask(make<Quad>(12, 12));
    }
    look();
    // All 200 groups have to go into one call, so a change that splits the batch fails here.
    EXPECT_EQ(renderer().lastFrame().drawCalls, 1);

    // A step without changes draws nothing. Exposing the window or moving one child each brings
    // back a single call.
    step();
    EXPECT_EQ(renderer().lastFrame().drawCalls, 0) << "nothing changed";
    runtime->nativeStage().expose();
    step();
    EXPECT_EQ(renderer().lastFrame().drawCalls, 1) << "the window lost its picture";
    stage().getChildAt(5)->setX(3);
    step();
    EXPECT_EQ(renderer().lastFrame().drawCalls, 1);
}

TEST_F(PicturesTest, TexturesComeBackAfterTheContextWasLost)
{
    addImage(four, {100, 100});
    int asked = 0;
    // Supplies the pixels anew after a loss. It isn't asked when the texture is made, so the count
    // equals the number of losses.
    auto again = [&] {
        ++asked;
        return quarters(40);
    };
    addImage(Texture::fromPixels(quarters(40), 1, again), {200, 100});
    auto paper = RenderTexture::ofSize(20, 20);
    paper->clear(WHITE, 1);
    addImage(paper, {300, 100});
    look();

    GraphicsSurface& surface = renderer().surface();
    int restored = 0;
    surface.addEventListener(GraphicsSurface::TEXTURES_RESTORED, Callback([&] { ++restored; }));
    for (int loss = 1; loss <= 2; ++loss) {
        // Who hears it first may keep it back, and send it again when the time has come.
        Listener keepBack = Callback([](Event& event) { event.stopImmediatePropagation(); });
        // The highest priority an int can hold puts this listener before the others.
        surface.addEventListener(GraphicsSurface::CONTEXT_CREATED, keepBack, 2147483647);
        surface.loseContext();
        step();
        // Nothing may be restored in these steps, as the event hasn't reached those who wait for
        // it.
        step();
        EXPECT_EQ(restored, loss - 1);
        // The listener has to go first, or it would stop the event sent again, too.
        surface.removeEventListener(GraphicsSurface::CONTEXT_CREATED, keepBack);
        surface.dispatchEventWith(GraphicsSurface::CONTEXT_CREATED);
        step();
        EXPECT_EQ(restored, loss);
        // The picture made from plain pixels and the one with a function both return. The paper
        // was white and comes back empty, because what was drawn into it has no source to repeat
        // it from.
        expectSpots("restored", {{105, 105, RED}, {205, 105, RED}, {310, 110, BLACK}});
        EXPECT_EQ(asked, loss);
    }
}

}

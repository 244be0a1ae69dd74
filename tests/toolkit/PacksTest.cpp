/*
 * Checks that zipped packs turn into symbols and textures, and that display objects can be drawn
 * to bitmaps and rubbed out by touch. The pack is put together in memory, and parseAll runs the
 * event loop until the resources report that they are done. The bitmap tests compare single
 * pixels, since sizes alone wouldn't show where something was drawn.
 */
#include "otherutils/SpriteUtils.h"
#include "platform/data/Amf3.h"
#include "platform/data/PictureEncoder.h"
#include "platform/display/AssetManager.h"
#include "resources/Resources.h"
#include "tests/kit/PictureTest.h"
#include "tests/kit/ZipWriter.h"
#include "tests/toolkit/ToolkitTest.h"

namespace quenbrook {
namespace {

class Packs : public ToolkitTest {
protected:
    static std::string file(const Bytes& bytes) { return std::string(textOf(bytes)); }

    bool parseAll()
    {
        bool isDone = false;
        Resources::parseAll(Callback([&isDone] { isDone = true; }));
        // The work finishes through the loop, so it has to be run here; after 5 seconds the answer
        // is false.
        return runtime->loop().runUntil([&isDone] { return isDone; }, 5);
    }
};

TEST_F(Packs, BringSymbolsAndSheets)
{
    // With no packs added the callback must still come.
    EXPECT_TRUE(parseAll()) << "there is nothing to parse";
    Value symbols = Value::list({Value::record({{"className", "Tab"}, {"libraryName", "tab"}})});
    std::vector<uint8_t> white(8 * 4 * 4, 255);
    AssetManager& assets = Resources::getAssetManager();
    Bytes pack = zipOf({
        {"symbols", file(Amf3::encode(symbols))},
        {"atlases/gui_0.png", file(PictureEncoder::png(8, 4, white))},
        {"atlases/gui_0.xml", R"(<TextureAtlas><SubTexture name="left.png" x="0" y="0" width="3" height="4"/>
                                 </TextureAtlas>)"},
        {"atlases/gui_1.png", "broken"},
    });
    // The second sheet and the second pack are unreadable on purpose. Parsing has to finish all
    // the same and keep the good parts: the symbol under both its names, and "left.png" with its
    // own width of 3, not the sheet's 8.
    assets.addByteArray("gui", pack);
    assets.addByteArray("broken", Bytes{1, 2, 3});
    ASSERT_TRUE(parseAll());
    EXPECT_TRUE(assets.getObject("Tab").isPresent());
    EXPECT_TRUE(assets.getObject("tab").isPresent());
    ASSERT_TRUE(assets.getTexture("left.png"));
    EXPECT_EQ(assets.getTexture("left.png")->width(), 3);
}

class Bitmaps : public PictureTest {};

TEST_F(Bitmaps, ShowAPartOfAnObjectInItsOwnSpace)
{
    Ref<Sprite> sprite = addSprite("moved", {300, 200});
    sprite->setScale(3);
    addQuad("red", {10, 0, 20, 10}, sprite.get())->setColor(0xFF0000);
    // The sprite's place and scale don't count: the width is 20, not 60. The bitmap begins where
    // the content does, so the quad's corner at x = 10 lands on pixel 0.
    Pixels whole = SpriteUtils::drawToBitmap(*sprite);
    EXPECT_EQ(whole.width, 20);
    EXPECT_EQ(whole.at(0, 0) & 0xFFFFFF, 0xFF0000u);
    // A given rectangle is kept as it is, so the 10 columns before the quad stay transparent and
    // red begins at x = 10.
    Pixels part = SpriteUtils::drawToBitmap(*sprite, Rectangle{0, 0, 15, 10});
    EXPECT_EQ(part.width, 15);
    EXPECT_EQ(part.at(5, 5) >> 24, 0u);
    EXPECT_EQ(part.at(12, 5) & 0xFFFFFF, 0xFF0000u);
}

TEST_F(Bitmaps, AreRubbedOutByAFinger)
{
    Ref<Sprite> card = addSprite("card", {100, 100});
    addQuad("prize", {0, 0, 100, 50}, card.get())->setColor(0x00FF00);
    Ref<Quad> cover = addQuad("cover", {0, 0, 100, 50}, card.get());
    cover->setColor(0xFF0000);
    int strokes = 0;
    // The image takes the cover's place among the children, above the prize, and the cover is
    // disposed.
    Ref<Image> image = SpriteUtils::makeErasable(*cover, 20, Callback([&strokes] { ++strokes; }));
    EXPECT_EQ(card->getChildAt(1), image.get());
    EXPECT_TRUE(cover->isDisposed());
    look();
    EXPECT_EQ(colorAt(120, 125), 0xFF0000);

    fingers.press(Point{120, 125});
    step();
    fingers.moveTo(Point{170, 125});
    step();
    look();
    EXPECT_EQ(strokes, 2);
    // Points 8 beyond the ends are rubbed out and points 15 away aren't, which fits a brush 20
    // across. The one at 145 shows that the way between two touches is filled.
    for (int x : {112, 120, 145, 170, 178})
        EXPECT_EQ(colorAt(x, 125), 0x00FF00) << x;
    for (auto [x, y] : {std::pair(145, 110), {145, 140}, {105, 125}, {185, 125}})
        EXPECT_EQ(colorAt(x, y), 0xFF0000) << x << ", " << y;
}

}
}

/*
 * Checks how records of symbols, given as JSON, become display objects. Records are either
 * registered by name with addSymbol and built through functions such as $clip, or handed straight
 * to SpriteCreator by the fixture's build. The tests then look at the resulting types, members,
 * bounds and text styles, and at the list of missing art. The static switch IS_DTF changes how
 * texts are built, so the fixture sets it to true before each test.
 */
#include "swfParser/SpriteCreator.h"
#include "customDisplayObjects/ButtonClip.h"
#include "customDisplayObjects/ClipImage.h"
#include "customDisplayObjects/ClipText.h"
#include "platform/data/Json.h"
#include "platform/display/AssetManager.h"
#include "platform/display/MeshBatch.h"
#include "resources/MissingArt.h"
#include "resources/Resources.h"
#include "swfParser/Builders.h"
#include "tests/toolkit/ToolkitTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class SpriteCreatorTest : public ToolkitTest {
protected:
    SpriteCreatorTest() { *SpriteCreator::IS_DTF = true; }

    static Ref<DisplayObject> build(const std::string& record)
    {
        return SpriteCreator::getDisplayObjectByData(Json::parse(record).value());
    }
    // `rest` is pasted into the open record and so has to begin with a comma, or be empty. The odd
    // fractions in size and place are there to show how they are rounded.
    static Ref<ClipText> buildText(const std::string& rest)
    {
        Ref<DisplayObject> text =
            build(R"({"type": "text", "face": "Fixed", "size": 20, "width": 100, "height": 30.7,
            "matrix": {"a": 1, "b": 0, "c": 0, "d": 1, "tx": 10.5, "ty": 3.2})" +
                  rest + "}");
        return Ref(dynamic_cast<ClipText*>(text.get()));
    }
};

TEST_F(SpriteCreatorTest, ASymbolBecomesAClipWithMembers)
{
    addSymbol("btn", R"({"type": "button", "frames": [{"items": [
        {"type": "bitmap", "path": "dot.png", "name": "face"}]}]})");
    addArmature("star", R"({"name": "cur", "seconds": 1})");
    // The first frame has eight items, but the animation that doesn't exist and the sound give no
    // child, which leaves six. The second frame isn't built at all.
    addSymbol("window", R"({"type": "symbol", "matrix": {"a": 2, "b": 0, "c": 0, "d": 2, "tx": 0, "ty": 0},
        "frames": [{"items": [
            {"type": "bitmap", "path": "dot.png", "smoothing": true, "alpha": 0.5},
            {"type": "symbol", "path": "btn", "name": "ok", "alpha": 0.3,
             "matrix": {"a": 1, "b": 0, "c": 0, "d": 1, "tx": 7, "ty": 8}},
            {"type": "bitmap", "path": "dot.png", "name": "ok"},
            {"type": "bitmap", "path": "dot.png", "name": "width"},
            {"type": "animation", "path": "star", "name": "star"},
            {"type": "animation", "path": "no star", "name": "missing"},
            {"type": "sound"},
            {"type": "symbol", "name": "inner", "frames": [{"items": [
                {"type": "bitmap", "path": "dot.png", "name": "icon"}]}]}]},
            {"items": [{"type": "bitmap", "path": "dot.png"}]}]})");
    Ref<Clip> window = $clip("window");
    EXPECT_EQ(window->numChildren(), 6);
    EXPECT_EQ(window->scaleX(), 2);
    auto& plain = dynamic_cast<ClipImage&>(*window->getChildAt(0));
    EXPECT_EQ(plain.alpha(), 0.5);
    EXPECT_EQ(plain.smoothing(), Smoothing::Bilinear);

    // Two items are called "ok", and the first one keeps the member. Its alpha and place come from
    // the item that uses the symbol, not from the symbol's own record.
    auto& ok = window->need<ButtonClip>("ok");
    EXPECT_EQ(&ok, window->getChildAt(1));
    EXPECT_EQ(ok.name(), "ok");
    EXPECT_EQ(ok.alpha(), 0.3);
    EXPECT_EQ(Point(ok.x(), ok.y()), Point(7, 8));
    // need throws when the member is missing or has another type, so these calls are checks in
    // themselves.
    window->need<ClipImage>("ok.face");
    window->need<ClipImage>("inner.icon");
    window->need<ClipAnim>("star");
    EXPECT_FALSE(window->hasMember("missing"));
    // The name "width" isn't made a member, though the child still carries it and can be found by
    // it.
    EXPECT_FALSE(window->hasMember("width"));
    EXPECT_NE(window->getChildByName("width"), nullptr);
    EXPECT_THAT(MissingArt::lines(), ElementsAre(HasSubstr("no star")));
}

TEST_F(SpriteCreatorTest, TextsTakeFormatAndTheLastEffect)
{
    Ref<ClipText> text = buildText(R"(, "fillColor": 65280, "lineSpacing": 3, "filters": [
        {"type": "GlowFilter", "strength": 6, "blurX": 4, "color": 255, "alpha": 0.5}])");
    // The field grows by 2 on each side: 100 becomes 104, and the place moves from 10.5, 3.2 to
    // 8.5, 1.2. The height of 30.7 ends as a whole number, 34.
    EXPECT_EQ(text->getBounds(&stage()).width, 104);
    EXPECT_EQ(text->height(), 34);
    EXPECT_EQ(Point(text->x(), text->y()), Point(8.5, 3.2 - 2));
    EXPECT_EQ(text->format().color, 0x00FF00);
    EXPECT_EQ(text->format().horizontalAlign, HorizontalAlign::Left);
    // Line spacing counts only for a text with several lines, so the 3 is dropped here and kept in
    // the next text.
    EXPECT_EQ(text->format().leading, 0);
    EXPECT_EQ(text->style()->effect, TextStyle::Effect::Outline);
    // The width equals blurX 4 over the font size 20, and the softness is 1 / 8 = 0.125.
    EXPECT_EQ(text->style()->width, 0.2);
    EXPECT_EQ(text->style()->softness, 1 / (20 * 0.4));

    // Both filters could set the effect, and the last in the list wins.
    text = buildText(R"(, "alignment": "right", "isMultiline": true, "lineSpacing": 3, "filters": [
        {"type": "GlowFilter", "strength": 5, "blurX": 4}, {"type": "DropShadowFilter", "distance": 2}])");
    EXPECT_EQ(text->format().horizontalAlign, HorizontalAlign::Right);
    EXPECT_EQ(text->format().leading, 3);
    EXPECT_TRUE(text->wordWrap());
    EXPECT_EQ(text->style()->effect, TextStyle::Effect::DropShadow);

    *SpriteCreator::IS_DTF = false;
    // With the switch off there is no style and no margin of 2, and the place is rounded to whole
    // pixels: 10.5 becomes 11 and 3.2 becomes 3.
    text = buildText("");
    EXPECT_FALSE(text->style());
    EXPECT_EQ(Point(text->x(), text->y()), Point(11, 3));
}

TEST_F(SpriteCreatorTest, StretchedAndRepeatedPictures)
{
    // The bounds start at 0, 0 although the record's matrix moves the picture to 30, 20.
    Ref<DisplayObject> tiled = build(R"({"type": "bitmap_tiled", "path": "wide.png", "name": "floor",
        "matrix": {"a": 2, "b": 0, "c": 0, "d": 10, "tx": 30, "ty": 20}})");
    EXPECT_EQ(tiled->getBounds(nullptr), Rectangle(0, 0, 70, 40));

    const std::string panel = R"({"type": "scale9", "rect": {"x": 3, "y": 3, "width": 4, "height": 4},
        "frames": [{"items": [{"type": "bitmap", "path": "dot.png"}]}],
        "matrix": {"a": 3, "b": 0, "c": 0, "d": 3, "tx": 1, "ty": 1}})";
    addSymbol("panel", panel);
    // The pictures reach from 0 to 90 + 10 = 100. The panel gets the scale of 2 from this item
    // instead of its own 3, so the dot of 10 becomes 20 high. The text is left out of the mesh, or
    // the bounds would be 500 wide.
    addSymbol("mesh", R"({"type": "symbol", "frames": [{"items": [
        {"type": "bitmap", "path": "dot.png"},
        {"type": "bitmap", "path": "dot.png", "matrix": {"a": 1, "b": 0, "c": 0, "d": 1, "tx": 90, "ty": 0}},
        {"type": "symbol", "path": "panel", "matrix": {"a": 2, "b": 0, "c": 0, "d": 2, "tx": 20, "ty": 0}},
        {"type": "text", "width": 500, "height": 500}]}]})");
    Ref<DisplayObject> mesh =
        build(R"({"type": "symbol", "path": "mesh", "name": "mesh_back", "alpha": 0.5})");
    ASSERT_TRUE(dynamic_cast<MeshBatch*>(mesh.get()));
    EXPECT_EQ(mesh->getBounds(nullptr), Rectangle(0, 0, 100, 20));
    EXPECT_EQ(mesh->alpha(), 0.5);
    // Built by itself the panel uses its own matrix: 3 times 10 is 30, placed at 1, 1.
    EXPECT_EQ($displayObject("panel")->getBounds(nullptr), Rectangle(1, 1, 30, 30));
}

TEST_F(SpriteCreatorTest, WhatIsMissingIsNamed)
{
    // A missing symbol throws, also when it is nested in another one, while a missing texture is
    // only noted. Each gap appears in the list once, and asking $clipData for "nothing" adds no
    // further line.
    EXPECT_THROW($clip("nothing"), std::exception);
    addSymbol("holder", R"({"type": "symbol", "frames": [{"items": [{"type": "symbol", "path": "gone"}]}]})");
    EXPECT_THROW($displayObject("holder"), std::exception);
    addSymbol("photo", R"({"type": "bitmap", "path": "lost.png"})");
    EXPECT_EQ($clip("photo"), nullptr);
    EXPECT_FALSE($clipData("nothing").isPresent());
    EXPECT_THAT(MissingArt::lines(),
                ElementsAre("nothing not found!", "gone not found!", "texture lost.png not found!"));
}

TEST_F(SpriteCreatorTest, NamesMayBeReplaced)
{
    addSymbol("a", R"({"type": "symbol"})");
    addSymbol("b", R"({"type": "button"})");
    // The replacement works when something is built: "a" comes out as the button of "b". The data
    // looked up under "a" stays its own.
    SpriteCreator::addChanged({{"a", "b"}});
    EXPECT_TRUE(dynamic_cast<ButtonClip*>($clip("a").get()));
    EXPECT_EQ($clipData("a")["type"].toText(), "symbol");
}

TEST_F(SpriteCreatorTest, TransparentPixelsLetTouchesThrough)
{
    Pixels ring{10, 10, std::vector<uint8_t>(400, 255)};
    // Four bytes make a pixel and the last is its alpha, so this clears byte 223, the alpha of
    // pixel 5, 5.
    ring.rgba[(5 * 10 + 5) * 4 + 3] = 0;
    AssetManager& assets = Resources::getAssetManager();
    Ref<HitMask> mask = make<HitMask>(HitMask::bitsOf(ring), Point(10, 10));
    Ref<Texture> texture = Texture::fromPixels(ring);
    // The mask is registered for the texture before the image is made from it.
    assets.addHitMask(*texture, mask);
    auto image = make<ClipImage>(texture);
    // The point 5.5, 5.5 lies in the transparent pixel and 4.5, 5.5 in the opaque one beside it.
    EXPECT_EQ(image->hitTest({5.5, 5.5}), nullptr);
    EXPECT_EQ(image->hitTest({4.5, 5.5}), image.get());
    // Without the mask the whole rectangle is hit again, but an image with alpha 0 isn't hit at
    // all.
    image->setPixelMaskAvailable(false);
    EXPECT_EQ(image->hitTest({5.5, 5.5}), image.get());
    image->setAlpha(0);
    EXPECT_EQ(image->hitTest({5.5, 5.5}), nullptr);
}

}

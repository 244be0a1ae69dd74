/*
 * Checks the steps between an asset's file and its texture: reading an atlas from XML or JSON,
 * making a picture smaller, and telling name and kind from a location. Both atlas formats describe
 * the same regions and go through the same expectations, so they can't drift apart.
 */
#include "platform/data/Json.h"
#include "platform/data/Xml.h"
#include "platform/display/AssetFile.h"
#include "platform/display/AtlasDescription.h"
#include "platform/display/TextureAtlas.h"

#include <gtest/gtest.h>

using namespace quenbrook;

TEST(Atlas, XmlAndJsonCountDesignUnits)
{
    auto xml = XmlElement::parse(R"(<TextureAtlas imagePath="hud_0.png" scale="2">
        <SubTexture name="hud/dot.png" x="20" y="40" width="60" height="80"/>
        <SubTexture name="hud/cut.png" x="100" y="0" width="20" height="20" frameX="-10" frameY="-4"
            frameWidth="40" frameHeight="30"/></TextureAtlas>)");
    auto json = Json::parse(R"({"name": "hud", "imagePath": "hud_0.png", "scale": 2, "SubTexture": [
        {"name": "hud/dot.png", "x": 20, "y": 40, "width": 60, "height": 80},
        {"name": "hud/cut.png", "x": 100, "y": 0, "width": 20, "height": 20, "frameX": -10, "frameY": -4,
         "frameWidth": 40, "frameHeight": 30}]})");
    for (const auto& atlas : {AtlasDescription::read(xml), AtlasDescription::read(*json)}) {
        ASSERT_TRUE(atlas);
        EXPECT_EQ(atlas->imagePath, "hud_0.png");
        EXPECT_EQ(atlas->scale, 2);
        ASSERT_EQ(atlas->regions.size(), 2u);
        EXPECT_EQ(atlas->regions[0].name, "hud/dot.png");
        // Places are divided by the scale: 20, 40, 60, 80 in pixels become 10, 20, 30, 40 in
        // units. Frames are treated alike, with their negative offsets.
        EXPECT_EQ(atlas->regions[0].place, (Rectangle{10, 20, 30, 40}));
        // Without frame attributes there is no frame, rather than an empty one.
        EXPECT_FALSE(atlas->regions[0].frame);
        EXPECT_EQ(atlas->regions[1].frame, (Rectangle{-5, -2, 20, 15}));
    }
    // Well-formed input that describes no atlas gives nothing.
    EXPECT_FALSE(AtlasDescription::read(XmlElement::parse("<font/>")));
    EXPECT_FALSE(AtlasDescription::read(*Json::parse("{\"a\": 1}")));
}

TEST(Atlas, FewerPixelsKeepColourAndSize)
{
    // Two pixels wide blocks: half red, half empty; and a last column that is cut.
    Pixels pixels{5, 2, {}};
    // Column 0 is red and the other four are empty.
    for (int i = 0; i < 10; ++i) {
        bool isRed = i % 5 == 0;
        pixels.rgba.insert(pixels.rgba.end(), {uint8_t(isRed ? 200 : 0), 0, 0, uint8_t(isRed ? 255 : 0)});
    }
    // Half of 5 is 2.5, which is cut to 2, so the fifth column drops out.
    Pixels half = scaled(pixels, 0.5);
    EXPECT_EQ(half.width, 2);
    EXPECT_EQ(half.height, 1);
    // Two opaque and two empty pixels average to an alpha of 127, or 7F. Red stays at 200, or C8,
    // because empty pixels have no say in the colour; a plain average would darken it to 100.
    EXPECT_EQ(half.at(0, 0), 0x7FC80000u);
    EXPECT_EQ(half.at(1, 0), 0u);
    // However small the factor, one pixel of four bytes remains.
    EXPECT_EQ(scaled(pixels, 0.01).rgba.size(), 4u);
}

TEST(Atlas, NamesAndKindsOfFiles)
{
    // The name is the last part of the path without query and ending. Dots in the query, as in
    // v=2.0, or in a folder, as in a.b, are no ending.
    const std::tuple<const char*, const char*, AssetKind> cases[] = {
        {"hud_new/hud_new_symbols?v=1", "hud_new_symbols", AssetKind::Bytes},
        {"fonts/Taha-Bold.fnt?v=2.0", "Taha-Bold", AssetKind::Xml},
        {"img/back.jpg", "back", AssetKind::Picture},
        {"map_anims/map_anims_ske.amf", "map_anims_ske", AssetKind::Bytes},
        {"a.b/c", "c", AssetKind::Bytes},
    };
    for (auto& [location, name, kind] : cases) {
        EXPECT_EQ(assetNameOf(location), name);
        EXPECT_EQ(assetKindOf(location), kind) << location;
    }
}

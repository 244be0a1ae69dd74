/*
 * Packs a few letters of a font into a description and a picture, reads both back and measures the
 * distance field kept in the picture's alpha channel. One test looks at where letters stand and
 * how much room surrounds them, the other at jumps between neighbouring pixels. The fixture's pack
 * has to run first, since letters and distanceAt read what it loads.
 */
#include "art/tool/Font.h"
#include "platform/data/Xml.h"
#include "platform/display/PictureDecoder.h"
#include "tests/art/ArtTest.h"

#include <sstream>

namespace quenbrook::art {
namespace {

std::string read(const std::filesystem::path& file)
{
    std::ostringstream text;
    text << std::ifstream(file, std::ios::binary).rdbuf();
    return text.str();
}

class FontTest : public ArtTest {
protected:
    void pack(const std::string& family, const std::string& style, const std::u32string& letters)
    {
        packFont({"Face", {findFont(family, style)}, letters, folder}, folder);
        font = XmlElement::parse(read(folder / "Face.fnt"));
        const std::string png = read(folder / "Face.png");
        sheet = PictureDecoder::decode(Bytes(png.begin(), png.end())).value().pixels;
        // Half of the range counts outside the outline, which is also the margin in pixels around
        // a letter's ink.
        spread = font.child("distanceField")["distanceRange"].toInt() / 2;
    }
    std::vector<XmlElement> letters() const { return font.child("chars").children("char"); }
    int distanceAt(const XmlElement& letter, int x, int y) const
    {
        const size_t row = size_t(letter["y"].toInt() + y), column = size_t(letter["x"].toInt() + x);
        return sheet.rgba[(row * size_t(sheet.width) + column) * 4 + 3];
    }

    XmlElement font;
    Pixels sheet;
    int spread = 0;
};

TEST_F(FontTest, LettersStandOnTheLineWithRoomForOutlines)
{
    // A sign that the font lacks, drawn as high as a capital.
    write("0E3F.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 700">
                             <rect x="150" width="100" height="700"/></svg>)");
    pack("Cantarell", "Extra Bold", U"I \u0E3F");

    EXPECT_NEAR(spread, font.child("info")["size"].toInt() / 5.0, 1);
    ASSERT_EQ(letters().size(), 3u);
    EXPECT_EQ(letters()[1]["width"].toInt(), 0);
    EXPECT_GT(letters()[1]["xadvance"].toInt(), 0);
    for (const XmlElement& letter : {letters()[0], letters()[2]}) {
        const int width = letter["width"].toInt(), height = letter["height"].toInt();
        // The picture reaches below the ink by one spread. Without taking that off, the lower edge
        // would miss the base line by the margin.
        EXPECT_NEAR(letter["yoffset"].toInt() + height - spread, font.child("common")["base"].toInt(), 1);
        EXPECT_GT(distanceAt(letter, width / 2, height / 2), 140);
        EXPECT_LT(distanceAt(letter, 0, height / 2), 20);
    }
}

TEST_F(FontTest, LettersOfOverlappingShapesHaveNoSeams)
{
    pack("Cherry Bomb", "Regular", U"4&\u20BD");
    // About 127 steps of alpha cover one spread, so neighbours may differ by 127 / spread and a
    // slack of 3. With a spread of 8 that is 15 + 3 = 18; a seam inside a letter would jump
    // further.
    const int step = 127 / spread + 3;
    for (const XmlElement& letter : letters())
        for (int y = 1; y < letter["height"].toInt(); ++y)
            for (int x = 1; x < letter["width"].toInt(); ++x) {
                const int distance = distanceAt(letter, x, y);
                ASSERT_NEAR(distance, distanceAt(letter, x - 1, y), step) << letter["id"].toInt();
                ASSERT_NEAR(distance, distanceAt(letter, x, y - 1), step) << letter["id"].toInt();
            }
}

}
}

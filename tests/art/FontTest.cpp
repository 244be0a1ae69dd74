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

TEST_F(ArtTest, LettersStandOnTheLineWithRoomForOutlines)
{
    // A sign that the font lacks, drawn as high as a capital.
    write("0E3F.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 700">
                             <rect x="150" width="100" height="700"/></svg>)");
    packFont({"Face", {findFont("Cantarell", "Extra Bold")}, U"I \u0E3F", folder}, folder);

    const XmlElement font = XmlElement::parse(read(folder / "Face.fnt"));
    const int spread = font.child("distanceField")["distanceRange"].toInt() / 2;
    const int base = font.child("common")["base"].toInt(), size = font.child("info")["size"].toInt();
    EXPECT_NEAR(spread, size / 5.0, 1);
    const std::string png = read(folder / "Face.png");
    const Bytes file(png.begin(), png.end());
    const Pixels sheet = PictureDecoder::decode(file).value().pixels;

    const std::vector<XmlElement> letters = font.child("chars").children("char");
    ASSERT_EQ(letters.size(), 3u);
    EXPECT_EQ(letters[1]["width"].toInt(), 0);
    EXPECT_GT(letters[1]["xadvance"].toInt(), 0);
    for (const XmlElement& letter : {letters[0], letters[2]}) {
        const int x = letter["x"].toInt(), y = letter["y"].toInt(), width = letter["width"].toInt(),
                  height = letter["height"].toInt();
        EXPECT_NEAR(letter["yoffset"].toInt() + height - spread, base, 1);
        auto distanceAt = [&](int column, int row) {
            return sheet.rgba[(size_t(y + row) * size_t(sheet.width) + size_t(x + column)) * 4 + 3];
        };
        EXPECT_GT(distanceAt(width / 2, height / 2), 140);
        EXPECT_LT(distanceAt(0, height / 2), 20);
    }
}

}
}

#include "art/tool/Font.h"

#include "art/tool/Atlas.h"
#include "art/tool/Drawing.h"
#include "art/tool/Fault.h"
#include "art/tool/Sources.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H

#include <array>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <future>
#include <memory>
#include <thread>

namespace quenbrook::art {

namespace {

// Pixels an em gets. Titles are up to twice as large; distances stay sharp.
constexpr int SIZE = 64;
// A fifth of the size, so that outlines and glows have room.
constexpr int SPREAD = 13;

struct Letter {
    char32_t code = 0;
    Picture picture;
    int xOffset = 0;
    int yOffset = 0;
    int advance = 0;
};

class Faces {
public:
    explicit Faces(const std::vector<std::filesystem::path>& files)
    {
        if (FT_Init_FreeType(&library))
            throw Fault("FreeType doesn't start");
        FT_Int spread = SPREAD;
        FT_Property_Set(library, "sdf", "spread", &spread);
        FT_Property_Set(library, "bsdf", "spread", &spread);
        // Some letters are drawn as shapes that lie over each other.
        FT_Bool overlaps = 1;
        FT_Property_Set(library, "sdf", "overlaps", &overlaps);
        for (const auto& file : files) {
            FT_Face face = nullptr;
            if (FT_New_Face(library, file.c_str(), 0, &face))
                throw Fault(file.string() + ": it is no font");
            FT_Set_Pixel_Sizes(face, 0, SIZE);
            all.push_back(face);
        }
    }
    ~Faces() { FT_Done_FreeType(library); }
    Faces(const Faces&) = delete;
    Faces& operator=(const Faces&) = delete;

    FT_Face main() const { return all.front(); }
    FT_Face with(char32_t code) const
    {
        for (FT_Face face : all)
            if (FT_Get_Char_Index(face, code))
                return face;
        return nullptr;
    }

private:
    FT_Library library = nullptr;
    std::vector<FT_Face> all;
};

Picture pictureOf(const FT_Bitmap& bitmap)
{
    Picture picture;
    picture.width = int(bitmap.width);
    picture.height = int(bitmap.rows);
    picture.rgba.assign(size_t(picture.width) * size_t(picture.height) * 4, 255);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            picture.row(y)[x * 4 + 3] = bitmap.buffer[y * bitmap.pitch + x];
    return picture;
}

// Distances from a large drawing of the letter, by looking around each point.
Picture distancesOf(const Picture& drawn, int detail)
{
    Picture field;
    field.width = drawn.width / detail + 2 * SPREAD;
    field.height = drawn.height / detail + 2 * SPREAD;
    field.rgba.assign(size_t(field.width) * size_t(field.height) * 4, 255);
    auto isInside = [&](int x, int y) {
        return x >= 0 && y >= 0 && x < drawn.width && y < drawn.height && drawn.row(y)[x * 4 + 3] > 127;
    };
    const int reach = SPREAD * detail;
    for (int y = 0; y < field.height; ++y) {
        for (int x = 0; x < field.width; ++x) {
            const int centerX = (x - SPREAD) * detail + detail / 2,
                      centerY = (y - SPREAD) * detail + detail / 2;
            const bool inside = isInside(centerX, centerY);
            int nearest = reach * reach;
            for (int dy = -reach; dy <= reach; dy += 2)
                for (int dx = -reach; dx <= reach; dx += 2)
                    if (dx * dx + dy * dy < nearest && isInside(centerX + dx, centerY + dy) != inside)
                        nearest = dx * dx + dy * dy;
            const double distance = std::sqrt(double(nearest)) / detail * (inside ? 1 : -1);
            field.row(y)[x * 4 + 3] = uint8_t(std::clamp(128 + distance / SPREAD * 127, 0.0, 255.0));
        }
    }
    return field;
}

std::string hexOf(char32_t code)
{
    char text[12];
    std::snprintf(text, sizeof text, "%04X", unsigned(code));
    return text;
}

int baselineOf(FT_Face face)
{
    return int(std::ceil(face->size->metrics.ascender / 64.0));
}

Letter letterFromFont(FT_Face face, char32_t code, int baseline)
{
    Letter letter{code, {}};
    if (FT_Load_Char(face, code, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP))
        throw Fault("the letter " + hexOf(code) + " can't be read");
    letter.advance = int(std::lround(face->glyph->advance.x / 64.0));
    if (face->glyph->outline.n_points == 0)
        return letter;
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF))
        throw Fault("the letter " + hexOf(code) + " can't be drawn");
    letter.xOffset = face->glyph->bitmap_left;
    letter.yOffset = baseline - face->glyph->bitmap_top;
    letter.picture = pictureOf(face->glyph->bitmap);
    return letter;
}

Letter letterFromDrawing(const std::filesystem::path& file, char32_t code, int baseline)
{
    constexpr int DETAIL = 8;
    const Drawing drawing(file);
    // The drawing's foot stands on the line; its units are thousandths of the size.
    Picture drawn = drawWhole(drawing, SIZE * DETAIL / 1000.0);
    Letter letter{code, {}};
    letter.advance = drawn.width / DETAIL;
    letter.xOffset = -SPREAD;
    letter.yOffset = baseline - drawn.height / DETAIL - SPREAD;
    letter.picture = distancesOf(drawn, DETAIL);
    return letter;
}

Letter letterOf(const FontRequest& request, const Faces& faces, char32_t code)
{
    const int baseline = baselineOf(faces.main());
    if (FT_Face face = faces.with(code))
        return letterFromFont(face, code, baseline);
    const std::filesystem::path drawn = request.drawn / (hexOf(code) + ".svg");
    if (!std::filesystem::exists(drawn))
        throw Fault(request.face + ": no font has the letter " + hexOf(code));
    return letterFromDrawing(drawn, code, baseline);
}

// Distances take their time: each core draws its share with a library of its own.
std::vector<Letter> allLettersOf(const FontRequest& request)
{
    const size_t cores = std::max(1u, std::thread::hardware_concurrency());
    std::vector<Letter> letters(request.letters.size());
    std::vector<std::future<void>> shares;
    for (size_t core = 0; core < cores; ++core) {
        shares.push_back(std::async(std::launch::async, [&, core] {
            const Faces faces(request.fonts);
            for (size_t i = core; i < letters.size(); i += cores)
                letters[i] = letterOf(request, faces, request.letters[i]);
        }));
    }
    for (std::future<void>& share : shares)
        share.get();
    return letters;
}

}

std::filesystem::path findFont(const std::string& family, const std::string& style)
{
    const std::string command = "fc-match -f '%{family}|%{file}' '" + family + ":style=" + style + "'";
    std::unique_ptr<FILE, int (*)(FILE*)> answer(popen(command.c_str(), "r"), pclose);
    std::array<char, 1024> text{};
    if (!answer || !std::fgets(text.data(), text.size(), answer.get()) ||
        !std::string(text.data()).starts_with(family))
        throw Fault("the font " + family + " " + style + " isn't installed");
    const std::string found = text.data();
    return found.substr(found.find('|') + 1);
}

void packFont(const FontRequest& request, const std::filesystem::path& outputFolder)
{
    const Faces faces(request.fonts);
    std::vector<Letter> letters = allLettersOf(request);
    Atlas atlas;
    for (Letter& letter : letters)
        if (!letter.picture.rgba.empty())
            atlas.addNamed(hexOf(letter.code), std::move(letter.picture));
    atlas.pack(request.face);
    writePng(atlas.sheet(), outputFolder / (request.face + ".png"), 1);

    std::map<std::string, Atlas::Region> regions;
    for (const Atlas::Region& region : atlas.regions())
        regions[region.name] = region;
    const int lineHeight = int(std::lround(faces.main()->size->metrics.height / 64.0));
    std::ofstream out(outputFolder / (request.face + ".fnt"));
    out << "<font>\n<info face=\"" << request.face << "\" size=\"" << SIZE << "\"/>\n<common lineHeight=\""
        << lineHeight << "\" base=\"" << baselineOf(faces.main()) << "\" scaleW=\"" << atlas.sheet().width
        << "\" scaleH=\"" << atlas.sheet().height << "\" pages=\"1\"/>\n<pages><page id=\"0\" file=\""
        << request.face << ".png\"/></pages>\n<distanceField fieldType=\"sdf\" distanceRange=\"" << 2 * SPREAD
        << "\"/>\n<chars count=\"" << letters.size() << "\">\n";
    for (const Letter& letter : letters) {
        const Atlas::Region region = regions[hexOf(letter.code)];
        out << "<char id=\"" << uint32_t(letter.code) << "\" x=\"" << region.x << "\" y=\"" << region.y
            << "\" width=\"" << region.width << "\" height=\"" << region.height << "\" xoffset=\""
            << letter.xOffset << "\" yoffset=\"" << letter.yOffset << "\" xadvance=\"" << letter.advance
            << "\" page=\"0\"/>\n";
    }
    out << "</chars>\n</font>\n";
}

}

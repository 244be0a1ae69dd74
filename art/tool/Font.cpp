/*
 * Turns the letters of some fonts into one sheet of distances and a description of where each
 * letter lies. Every letter is first drawn seven times larger as ink, from a font or from an SVG,
 * then measured down to a small field whose alpha holds the distance to the edge. Threads share
 * out the letters, each with its own FreeType library, and write into separate places of one
 * vector. The atlas then packs the fields, and the description joins its regions with the offsets
 * and advances that the letters kept.
 */
#include "art/tool/Font.h"

#include "art/tool/Atlas.h"
#include "art/tool/Drawing.h"
#include "art/tool/Fault.h"
#include "art/tool/Sources.h"

#include <ft2build.h>
#include FT_FREETYPE_H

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

// Letters are drawn so many times larger first. It is odd, so that each pixel has one in its middle.
constexpr int DETAIL = 7;

// Sizes are in pixels of the finished sheet. The yOffset counts from the baseline at first;
// letterOf moves it to the top of the line. A space has an advance but no picture.
struct Letter {
    char32_t code = 0;
    Picture picture;
    int xOffset = 0;
    int yOffset = 0;
    int advance = 0;
};

// Owns the library and with it the faces, which FT_Done_FreeType frees too; a copy would free them
// twice. The order of the files is the order of preference, and main needs at least one.
class Faces {
public:
    explicit Faces(const std::vector<std::filesystem::path>& files)
    {
        if (FT_Init_FreeType(&library))
            throw Fault("FreeType doesn't start");
        for (const auto& file : files) {
            FT_Face face = nullptr;
            if (FT_New_Face(library, file.c_str(), 0, &face))
                throw Fault(file.string() + ": it is no font");
            // A width of 0 means the same as the height, here 448 pixels.
            FT_Set_Pixel_Sizes(face, 0, SIZE * DETAIL);
            all.push_back(face);
        }
    }
    ~Faces() { FT_Done_FreeType(library); }
    Faces(const Faces&) = delete;
    Faces& operator=(const Faces&) = delete;

    FT_Face main() const { return all.front(); }
    FT_Face with(char32_t code) const
    {
        // FreeType gives index 0 for a letter that the font lacks.
        for (FT_Face face : all)
            if (FT_Get_Char_Index(face, code))
                return face;
        return nullptr;
    }

private:
    FT_Library library = nullptr;
    std::vector<FT_Face> all;
};

// A large letter, placed by its pen point.
struct Ink {
    int left = 0;
    int top = 0;
    int width = 0;
    int height = 0;
    std::vector<uint8_t> opacity;

    bool covers(int x, int y) const
    {
        return x >= left && y >= top && x < left + width && y < top + height &&
               opacity[size_t(y - top) * size_t(width) + size_t(x - left)] > 127;
    }
};

int floorOf(int value, int step)
{
    // Plain division rounds towards zero and would put -1 and 1 into the same pixel. With a step
    // of 7, -1 gives -1, -8 gives -2 and 6 gives 0.
    return (value >= 0 ? value : value - step + 1) / step;
}

// How far each column's nearest pixel lies above or below a line, for those that the letter covers or not.
std::vector<int> reachesOf(const Ink& ink, int line, int left, int width, bool isCovered)
{
    constexpr int REACH = SPREAD * DETAIL;
    // A column without such a pixel in range keeps REACH, the largest distance that counts.
    std::vector<int> reaches(size_t(width), REACH);
    for (int x = 0; x < width; ++x)
        for (int reach = 0; reach < REACH; ++reach)
            if (ink.covers(left + x, line - reach) == isCovered ||
                ink.covers(left + x, line + reach) == isCovered) {
                reaches[size_t(x)] = reach;
                break;
            }
    return reaches;
}

// The letter as distances to its edge: 128 there, more inside.
Letter distancesOf(const Ink& ink)
{
    constexpr int REACH = SPREAD * DETAIL, MIDDLE = DETAIL / 2;
    Letter letter;
    letter.xOffset = floorOf(ink.left, DETAIL) - SPREAD;
    letter.yOffset = floorOf(ink.top, DETAIL) - SPREAD;
    Picture& field = letter.picture;
    // Ink from 0 to 69 covers 10 pixels; with 13 more on both sides the field is 36 wide and
    // begins at -13.
    field.width = floorOf(ink.left + ink.width - 1, DETAIL) + 1 + SPREAD - letter.xOffset;
    field.height = floorOf(ink.top + ink.height - 1, DETAIL) + 1 + SPREAD - letter.yOffset;
    field.rgba.assign(size_t(field.width) * size_t(field.height) * 4, 255);

    // The measured columns begin REACH before the middle of the first pixel and end beyond the
    // last one, so that the search across never leaves the vector.
    const int left = letter.xOffset * DETAIL + MIDDLE - REACH;
    const int width = field.width * DETAIL + 2 * REACH;
    for (int y = 0; y < field.height; ++y) {
        const int line = (letter.yOffset + y) * DETAIL + MIDDLE;
        // The search is split in two: first the nearest pixel up or down in each column, then the
        // best of the columns around. This finds the same nearest pixel as a search over the whole
        // square, with far fewer steps.
        const std::vector<int> toInk = reachesOf(ink, line, left, width, true);
        const std::vector<int> toClear = reachesOf(ink, line, left, width, false);
        for (int x = 0; x < field.width; ++x) {
            const int middle = x * DETAIL + REACH;
            const bool isInside = toInk[size_t(middle)] == 0;
            const std::vector<int>& reaches = isInside ? toClear : toInk;
            int nearest = REACH * REACH;
            for (int across = -REACH; across <= REACH; ++across) {
                const int reach = reaches[size_t(middle + across)];
                // Squares are compared, and the root is taken once at the end. A pixel 3 across
                // and 4 down gives 25, so a distance of 5 large pixels.
                nearest = std::min(nearest, across * across + reach * reach);
            }
            // The edge lies between two pixels.
            const double distance = (std::sqrt(double(nearest)) - 0.5) / DETAIL * (isInside ? 1 : -1);
            // At 5 large pixels the distance is 4.5 / 7, about 0.64, which is stored as 134 inside
            // and 121 outside. The colour stays white; only alpha carries the field.
            field.row(y)[x * 4 + 3] = uint8_t(std::clamp(128 + distance / SPREAD * 127, 0.0, 255.0));
        }
    }
    return letter;
}

std::string hexOf(char32_t code)
{
    char text[12];
    std::snprintf(text, sizeof text, "%04X", unsigned(code));
    return text;
}

int baselineOf(FT_Face face)
{
    // Rounded up, so that the line has room for the whole ascender: 950 of 1000 units make 60.8
    // and so 61 pixels.
    return int(std::ceil(double(face->ascender) * SIZE / face->units_per_EM));
}

Letter letterFromFont(FT_Face face, char32_t code)
{
    // Asks for the plain outline, since a bitmap stored in the font would have no points and pass
    // for a space.
    if (FT_Load_Char(face, code, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP))
        throw Fault("the letter " + hexOf(code) + " can't be read");
    Letter letter;
    const FT_GlyphSlot glyph = face->glyph;
    if (glyph->outline.n_points > 0) {
        if (FT_Render_Glyph(glyph, FT_RENDER_MODE_NORMAL))
            throw Fault("the letter " + hexOf(code) + " can't be drawn");
        const FT_Bitmap& bitmap = glyph->bitmap;
        // FreeType counts bitmap_top upwards from the baseline, so it is negated.
        Ink ink{glyph->bitmap_left, -glyph->bitmap_top, int(bitmap.width), int(bitmap.rows), {}};
        // Copied row by row, because the pitch of a row can be larger than its width.
        for (int y = 0; y < ink.height; ++y)
            ink.opacity.insert(ink.opacity.end(), bitmap.buffer + y * bitmap.pitch,
                               bitmap.buffer + y * bitmap.pitch + ink.width);
        letter = distancesOf(ink);
    }
    // FreeType gives the advance in 64ths of a large pixel: 16128 makes 252 large ones and 36 on
    // the sheet.
    letter.advance = int(std::lround(glyph->advance.x / 64.0 / DETAIL));
    return letter;
}

Letter letterFromDrawing(const std::filesystem::path& file)
{
    // The drawing's foot stands on the line; its units are thousandths of the size.
    const Picture drawn = drawWhole(Drawing(file), SIZE * DETAIL / 1000.0);
    // With its top at minus its height, the drawing's last row lies right above the baseline. Only
    // alpha counts as ink.
    Ink ink{0, -drawn.height, drawn.width, drawn.height, {}};
    for (size_t alpha = 3; alpha < drawn.rgba.size(); alpha += 4)
        ink.opacity.push_back(drawn.rgba[alpha]);
    Letter letter = distancesOf(ink);
    letter.advance = drawn.width / DETAIL;
    return letter;
}

Letter letterOf(const FontRequest& request, const Faces& faces, char32_t code)
{
    Letter letter;
    const std::filesystem::path drawn = request.drawn / (hexOf(code) + ".svg");
    if (FT_Face face = faces.with(code))
        letter = letterFromFont(face, code);
    else if (std::filesystem::exists(drawn))
        letter = letterFromDrawing(drawn);
    else
        throw Fault(request.face + ": no font has the letter " + hexOf(code));
    letter.code = code;
    // The main font's baseline serves letters from other fonts and drawings too, so that they all
    // stand on one line.
    letter.yOffset += baselineOf(faces.main());
    return letter;
}

// Distances take their time: each core draws its share with a library of its own.
std::vector<Letter> allLettersOf(const FontRequest& request)
{
    // The number of cores may be reported as 0.
    const size_t cores = std::max(1u, std::thread::hardware_concurrency());
    std::vector<Letter> letters(request.letters.size());
    std::vector<std::future<void>> shares;
    for (size_t core = 0; core < cores; ++core) {
        shares.push_back(std::async(std::launch::async, [&, core] {
            const Faces faces(request.fonts);
            // With 4 cores, the second one takes letters 1, 5, 9 and so on. No two threads touch
            // the same element and the vector never grows, so no lock is needed.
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
    // Without an exact match fc-match names a substitute, so the answer begins with the family it
    // found, to be compared below.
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
    const Atlas::Sheet& sheet = atlas.sheets().front();
    if (atlas.sheets().size() > 1)
        throw Fault(request.face + ": its letters don't fit on one sheet");
    // The sheet exists even if no letter has a picture, as pack makes at least one.
    writePng(sheet.picture, outputFolder / (request.face + ".png"), 1);

    std::map<std::string, Atlas::Region> regions;
    for (const Atlas::Region& region : sheet.regions)
        regions[region.name] = region;
    const int lineHeight = int(std::lround(double(faces.main()->height) * SIZE / faces.main()->units_per_EM));
    std::ofstream out(outputFolder / (request.face + ".fnt"));
    // The range runs from SPREAD pixels outside the edge to SPREAD inside, hence twice the spread.
    out << "<font>\n<info face=\"" << request.face << "\" size=\"" << SIZE << "\"/>\n<common lineHeight=\""
        << lineHeight << "\" base=\"" << baselineOf(faces.main()) << "\" scaleW=\"" << sheet.picture.width
        << "\" scaleH=\"" << sheet.picture.height << "\" pages=\"1\"/>\n<pages><page id=\"0\" file=\""
        << request.face << ".png\"/></pages>\n<distanceField fieldType=\"sdf\" distanceRange=\"" << 2 * SPREAD
        << "\"/>\n<chars count=\"" << letters.size() << "\">\n";
    for (const Letter& letter : letters) {
        // A letter without a picture isn't in the map and gets a region of zeros, so a space is
        // described with its advance alone.
        const Atlas::Region region = regions[hexOf(letter.code)];
        out << "<char id=\"" << uint32_t(letter.code) << "\" x=\"" << region.x << "\" y=\"" << region.y
            << "\" width=\"" << region.width << "\" height=\"" << region.height << "\" xoffset=\""
            << letter.xOffset << "\" yoffset=\"" << letter.yOffset << "\" xadvance=\"" << letter.advance
            << "\" page=\"0\"/>\n";
    }
    out << "</chars>\n</font>\n";
}

}

/*
 * Builds a font from a parsed descriptor: size and line metrics first, then glyphs, then kerning.
 * The order matters, as readGlyph needs the spread and the sheet's size, and kerning is stored in
 * glyphs that must exist by then.
 */
#include "platform/display/BitmapFont.h"

#include "platform/data/Xml.h"

namespace quenbrook {

namespace {

// Values that aren't finite count as 0, so they can't spread through the metrics.
double number(const XmlElement& element, const char* attribute)
{
    double value = element[attribute].toReal();
    return std::isfinite(value) ? value : 0;
}

char32_t code(const XmlElement& element, const char* attribute)
{
    return static_cast<char32_t>(element[attribute].toUint());
}

Glyph readGlyph(const XmlElement& element, const BitmapFont& font, Point sheetSize)
{
    Glyph glyph;
    glyph.code = code(element, "id");
    double width = number(element, "width"), height = number(element, "height");
    glyph.picture = {number(element, "x") / sheetSize.x, number(element, "y") / sheetSize.y,
                     width / sheetSize.x, height / sheetSize.y};
    // Glyphs without a picture, such as a space, have no margin to take off, and their offsets
    // stay as written.
    bool isDrawn = width > 0 && height > 0;
    double margin = isDrawn ? font.spread : 0;
    glyph.xOffset = number(element, "xoffset") + margin;
    glyph.yOffset = number(element, "yoffset") + margin;
    // The picture keeps the whole box while the metrics shrink to the letter. With a spread of 4,
    // a box 40 wide at offset -3 becomes a letter 32 wide at offset 1. A box narrower than both
    // margins ends at 0, not below.
    glyph.width = std::max(0.0, width - 2 * margin);
    glyph.height = std::max(0.0, height - 2 * margin);
    glyph.xAdvance = number(element, "xadvance");
    return glyph;
}

}

Ref<BitmapFont> BitmapFont::read(const XmlElement& description, Ref<Texture> sheet)
{
    XmlElement info = description.child("info"), common = description.child("common");
    auto font = make<BitmapFont>();
    font->name = info["face"].text().value_or("");
    // Descriptors write the size below 0 when it counts the letters' own height.
    font->size = std::abs(number(info, "size"));
    if (font->size == 0)
        return nullptr;
    font->lineHeight = number(common, "lineHeight");
    font->baseline = number(common, "base");
    // The range counts the way from the farthest inside to the farthest outside.
    font->spread = number(description.child("distanceField"), "distanceRange") / 2;

    Point sheetSize{number(common, "scaleW"), number(common, "scaleH")};
    // Without a usable size the sheet's own is taken, or 1 by 1 if there is no sheet, which leaves
    // the coordinates undivided.
    if (sheetSize.x <= 0 || sheetSize.y <= 0)
        sheetSize = sheet ? Point{sheet->width(), sheet->height()} : Point{1, 1};
    font->sheet = std::move(sheet);

    for (const XmlElement& element : description.child("chars").children("char"))
        font->addGlyph(readGlyph(element, *font, sheetSize));
    for (const XmlElement& element : description.child("kernings").children("kerning")) {
        // A pair is kept with its second letter, under the code of the first. Pairs whose second
        // letter has no glyph are skipped.
        auto second = font->glyphs.find(code(element, "second"));
        if (second != font->glyphs.end())
            second->second.kerning[code(element, "first")] = number(element, "amount");
    }
    return font;
}

void BitmapFont::addGlyph(Glyph glyph)
{
    // A code that is already there gets the new glyph as a whole, so its old kerning goes too.
    glyphs[glyph.code] = std::move(glyph);
}

const Glyph* BitmapFont::glyph(char32_t code) const
{
    auto found = glyphs.find(code);
    return found == glyphs.end() ? nullptr : &found->second;
}

}

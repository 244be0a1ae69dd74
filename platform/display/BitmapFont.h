#pragma once

#include "platform/display/Texture.h"

#include <string>
#include <unordered_map>

namespace quenbrook {

class XmlElement;

// A letter's picture and its place on the line, in units of the font's native size.
struct Glyph {
    char32_t code = 0;
    double xOffset = 0;
    double yOffset = 0;
    double xAdvance = 0;
    double width = 0;
    double height = 0;
    // Where the picture lies in the sheet, from 0 to 1. With a distance field it reaches over the letter by
    // the font's spread on each side.
    Rectangle picture;
    // By the character before.
    std::unordered_map<char32_t, double> kerning;
};

// A face from a descriptor and its sheet. Metrics are in units of the native size.
class BitmapFont : public Counted {
public:
    // From a .fnt description; missing when it describes no font.
    static Ref<BitmapFont> read(const XmlElement& description, Ref<Texture> sheet);

    std::string name;
    double size = 0;
    double lineHeight = 0;
    // From the top of a line to the foot of its letters.
    double baseline = 0;
    // Kept free in each text box, in units of the box.
    double padding = 0;
    // How far the distances of the sheet reach; 0 for plain pictures.
    double spread = 0;
    Ref<Texture> sheet;

    void addGlyph(Glyph glyph);
    // None when the sheet lacks the character.
    const Glyph* glyph(char32_t code) const;

private:
    std::unordered_map<char32_t, Glyph> glyphs;
};

}

#pragma once

#include "platform/display/Texture.h"

#include <map>
#include <string>
#include <string_view>
#include <unordered_map>

namespace quenbrook {

class XmlNode;

struct Glyph {
    uint32_t code = 0;
    double xOffset = 0;
    double yOffset = 0;
    double xAdvance = 0;
    double width = 0;
    double height = 0;
    Ref<Texture> texture;
    std::unordered_map<uint32_t, double> kerning;
};

// A face from a descriptor and its sheet. Metrics are in units of the native size.
class BitmapFont : public Counted {
public:
    std::string name;
    double size = 0;
    double lineHeight = 0;
    double padding = 0;
    // How far the distances of the sheet reach, in units of the native size; 0 for plain pictures.
    double spread = 0;

    const Glyph* glyph(uint32_t code) const;
    void addGlyph(Glyph glyph);

private:
    std::unordered_map<uint32_t, Glyph> glyphs;
};

// Faces by name without regard to letter case. An unknown name gives the first one registered.
class Fonts {
public:
    static void add(Ref<BitmapFont> font);
    // Reads a .fnt description over its sheet and registers the face under the name it holds.
    static Ref<BitmapFont> add(const XmlNode& description, Ref<Texture> sheet);
    static const BitmapFont* get(std::string_view name);
    static bool has(std::string_view name);
    static void remove(std::string_view name);
};

}

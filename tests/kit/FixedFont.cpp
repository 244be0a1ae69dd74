#include "tests/kit/FixedFont.h"

namespace quenbrook {

Ref<BitmapFont> fixedFont(std::string_view missing)
{
    auto font = make<BitmapFont>();
    font->name = "Fixed";
    font->size = 10;
    font->lineHeight = 12;
    font->baseline = 8;
    for (char32_t code = 32; code < 127; ++code) {
        Glyph glyph;
        glyph.code = code;
        glyph.xAdvance = code == 'i' ? 4 : 10;
        if (code != ' ') {
            glyph.width = glyph.xAdvance;
            glyph.height = 8;
            glyph.picture = {0, 0, 1, 1};
        }
        if (missing.find(static_cast<char>(code)) == std::string_view::npos)
            font->addGlyph(glyph);
    }
    return font;
}

}

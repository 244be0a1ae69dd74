#pragma once

#include "platform/display/Fonts.h"
#include "platform/display/Texture.h"

namespace quenbrook {

// What comes with the program itself.
struct EmbedResources {
    // The faces in which texts are written. Letter case doesn't matter.
    static constexpr auto FONT_NAME = "Taha-bold";
    static constexpr auto STROKE_DIGITS = "stroke_digits";
    static constexpr auto TARGET_DIGITS = "font_target_count";

    // The cells of the level editor's board, by turns.
    static Ref<Texture> IMAGE_CELL_1() { return Texture::fromColor(64, 64, 0x2A6A80); }
    static Ref<Texture> IMAGE_CELL_2() { return Texture::fromColor(64, 64, 0x235D72); }

    // Under the name that the description holds.
    static void registerBitmapFonts(const XmlElement& description, Ref<Texture> sheet)
    {
        Fonts::add(description, std::move(sheet));
    }
};

}

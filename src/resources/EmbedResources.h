#pragma once

#include "platform/display/Fonts.h"

namespace quenbrook {

// The faces in which texts are written. Letter case doesn't matter.
struct EmbedResources {
    static constexpr auto FONT_NAME = "Taha-bold";
    static constexpr auto STROKE_DIGITS = "stroke_digits";
    static constexpr auto TARGET_DIGITS = "font_target_count";

    // Under the name that the description holds.
    static void registerBitmapFonts(const XmlElement& description, Ref<Texture> sheet)
    {
        Fonts::add(description, std::move(sheet));
    }
};

}

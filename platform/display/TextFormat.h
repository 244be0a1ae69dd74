#pragma once

#include "platform/display/DisplayObject.h"

#include <string>

namespace quenbrook {

// How a text looks and stands in its box.
struct TextFormat {
    std::string font;
    double size = 12;
    int color = 0;
    HorizontalAlign horizontalAlign = HorizontalAlign::Center;
    VerticalAlign verticalAlign = VerticalAlign::Center;
    // Between lines and between letters, in units of the font's native size.
    double leading = 0;
    double letterSpacing = 0;
    bool kerning = true;
    // For text editors; a bitmap font has the weight of its sheet.
    bool bold = false;

    bool operator==(const TextFormat&) const = default;
};

}

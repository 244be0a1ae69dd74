#pragma once

#include <string>
#include <vector>

namespace quenbrook {

class TextField;

// The way in which texts get into fields. A missing field is ignored.
struct TextEmbeding {
    // The first font that was registered.
    static constexpr auto FONT_COMMON = "";

    static void common(TextField* field, const std::string& text);
    // Where "<" is a letter.
    static void embedNonHTMLText(TextField* field, const std::string& text);
    static void applyFontNames(const std::vector<TextField*>& fields, const std::string& fontName);
};

}

#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace quenbrook::art {

// Grows when fonts are drawn in another way, so that they are packed anew.
constexpr auto FONT_VERSION = "3";

// A face for the game: letters as a field of distances to their edge, with a description.
struct FontRequest {
    // As the game calls it.
    std::string face;
    // The first font that has a letter gives it.
    std::vector<std::filesystem::path> fonts;
    std::u32string letters;
    // Letters that no font has, each an SVG named after its code, on a square as high as the line's letters.
    std::filesystem::path drawn;
};

void packFont(const FontRequest& request, const std::filesystem::path& outputFolder);

// Where the system keeps a font.
std::filesystem::path findFont(const std::string& family, const std::string& style);

}

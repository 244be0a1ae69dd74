#pragma once

#include "platform/display/TextFormat.h"

#include <optional>
#include <string_view>
#include <vector>

namespace quenbrook {

class BitmapFont;
struct Glyph;

// A character with what markup says about it.
struct TextCharacter {
    char32_t code;
    int color;
    // Of the format's size.
    double scale = 1;
};

// The text as typed.
std::vector<TextCharacter> plainCharacters(std::string_view text, int color);
// Follows <font color='#AFEBFF'>, <font size='20'> and <br>; everything else shows as typed.
std::vector<TextCharacter> markedCharacters(std::string_view text, int color, double size);

// An endless side takes the size of the text.
struct TextBox {
    double width = 0;
    double height = 0;
    bool wraps = true;
    // Lowers the size by 1 until the text fits, down to `TextLayout::SMALLEST_SIZE`.
    bool shrinks = false;
};

// Where the letters of a text stand in its box: the one way for drawing, shrinking and measuring.
class TextLayout {
public:
    static constexpr double SMALLEST_SIZE = 3;

    struct Letter {
        const Glyph* glyph;
        // The top left corner of the letter, in units of the box.
        Point place;
        // Units of the box for one of the font.
        double scale;
        int color;
        // Number of its character in the text.
        size_t character;
    };
    struct Line {
        // The top left corner.
        Point place;
        // Its characters begin here, those that aren't drawn included.
        size_t firstCharacter;
    };

    TextLayout(const BitmapFont& font, const TextFormat& format, const std::vector<TextCharacter>& text,
               const TextBox& box);

    const std::vector<Letter>& letters() const { return placed; }
    // The size at which the text fits.
    double size() const { return fittingSize; }
    const std::vector<Line>& lines() const { return placedLines; }
    int lineCount() const { return static_cast<int>(placedLines.size()); }
    // Around all lines, with the font's padding: a box of this size holds the text as it stands.
    const Rectangle& bounds() const { return extent; }

private:
    std::vector<Letter> placed;
    double fittingSize;
    std::vector<Line> placedLines;
    Rectangle extent;
};

}

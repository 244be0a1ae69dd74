#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace quenbrook {

// Single characters of UTF-8 texts.

constexpr char32_t REPLACEMENT_CHARACTER = 0xFFFD;

struct Character {
    // The replacement character for a broken byte.
    char32_t code;
    size_t size;
    bool isValid;
};

// The text must not be empty.
Character firstCharacter(std::string_view text);

// What no text may hold (half a surrogate pair, a number beyond the last character) becomes the replacement
// character.
void appendCharacter(std::string& text, char32_t code);

bool isCharacter(char32_t code);

}

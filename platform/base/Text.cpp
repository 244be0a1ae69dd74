/*
 * Splits, joins, cuts and recases UTF-8 texts, where characters matter by walking them with
 * firstCharacter, which gives the next code point and its size in bytes. unitsOf and textOfUnits
 * convert to UTF-16 and back, and compareUnits sorts by those units.
 */
#include "platform/base/Text.h"

#include "platform/base/Characters.h"

#include <utf8proc.h>

namespace quenbrook {

namespace {

std::string changeEach(std::string_view text, utf8proc_int32_t (*change)(utf8proc_int32_t))
{
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) {
        // What is no valid character is not run through `change`; its byte is copied as it is.
        Character character = firstCharacter(text);
        if (character.isValid)
            appendCharacter(result,
                            static_cast<char32_t>(change(static_cast<utf8proc_int32_t>(character.code))));
        else
            result += text[0];
        text.remove_prefix(character.size);
    }
    return result;
}

}

std::vector<std::string> split(std::string_view text, std::string_view separator)
{
    std::vector<std::string> parts;
    // An empty separator leaves the text whole, as find would match it at 0 without end. Empty
    // parts are kept: "a,,b" gives "a", "" and "b", and an empty text gives one empty part.
    size_t end = separator.empty() ? text.npos : text.find(separator);
    while (end != text.npos) {
        parts.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
        end = text.find(separator);
    }
    parts.emplace_back(text);
    return parts;
}

std::string join(const std::vector<std::string>& parts, std::string_view separator)
{
    std::string result;
    for (const std::string& part : parts) {
        if (&part != &parts.front())
            result += separator;
        result += part;
    }
    return result;
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view by)
{
    return join(split(text, what), by);
}

std::string upper(std::string_view text)
{
    return changeEach(text, [](utf8proc_int32_t code) {
        // Its capital form is in no font.
        constexpr utf8proc_int32_t SHARP_S = 0xDF;
        return code == SHARP_S ? code : utf8proc_toupper(code);
    });
}

std::string lower(std::string_view text)
{
    return changeEach(text, utf8proc_tolower);
}

std::vector<std::string> characters(std::string_view text)
{
    std::vector<std::string> result;
    while (!text.empty()) {
        size_t size = firstCharacter(text).size;
        result.emplace_back(text.substr(0, size));
        text.remove_prefix(size);
    }
    return result;
}

// An accent or the second half of a flag isn't left without its sign, unless that alone is too long.
std::string cut(std::string_view text, size_t count)
{
    size_t end = 0, endOfSign = 0;
    // `state` carries what the library knows of the signs so far, such as a first flag half, so
    // each neighbouring pair must be passed, in order.
    utf8proc_int32_t last = 0, state = 0;
    while (end < text.size()) {
        const Character next = firstCharacter(text.substr(end));
        const auto code = static_cast<utf8proc_int32_t>(next.code);
        // Tested before the count, so that a sign ending right at the limit is kept. With count 2,
        // "a", "e" and a combining accent give "a": the accent would be the third, and the last
        // break was before "e".
        if (end > 0 && utf8proc_grapheme_break_stateful(last, code, &state))
            endOfSign = end;
        if (count-- == 0)
            return std::string(text.substr(0, endOfSign > 0 ? endOfSign : end));
        last = code;
        end += next.size;
    }
    return std::string(text);
}

std::string twoDigits(int number)
{
    return (number >= 0 && number < 10 ? "0" : "") + std::to_string(number);
}

std::u16string unitsOf(std::string_view text)
{
    std::u16string units;
    units.reserve(text.size());
    while (!text.empty()) {
        Character character = firstCharacter(text);
        // U+1F600 becomes D83D DE00. The lower half needs no subtraction, as 0x10000 doesn't touch
        // the last ten bits.
        if (character.code >= 0x10000) {
            units += static_cast<char16_t>(0xD800 + ((character.code - 0x10000) >> 10));
            units += static_cast<char16_t>(0xDC00 + (character.code & 0x3FF));
        } else {
            units += static_cast<char16_t>(character.code);
        }
        text.remove_prefix(character.size);
    }
    return units;
}

std::string textOfUnits(std::u16string_view units)
{
    std::string text;
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t code = units[i];
        // A half without its partner is passed on as a code of its own.
        bool isPair = (code & 0xFC00) == 0xD800 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00;
        if (isPair)
            code = 0x10000 + ((code & 0x3FF) << 10) + (units[++i] & 0x3FFu);
        appendCharacter(text, code);
    }
    return text;
}

int compareUnits(std::string_view a, std::string_view b)
{
    // UTF-8 bytes would sort otherwise: U+1F600 starts with the unit D83D and so comes before
    // U+FF01, though its bytes are higher.
    return unitsOf(a).compare(unitsOf(b));
}

}

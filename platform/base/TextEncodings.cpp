/*
 * Encodes and decodes the escaped forms of text. The query form works on UTF-16 units, so escape
 * and unescape go through unitsOf and textOfUnits; the URI form works on single UTF-8 bytes;
 * markup is read reference by reference. The decoders leave what they can't read as it stands,
 * which rests on numberIn refusing anything but a complete number.
 */
#include "platform/base/Characters.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <charconv>
#include <optional>

namespace quenbrook {

namespace {

constexpr std::string_view HEX_DIGITS = "0123456789ABCDEF";
constexpr std::string_view ESCAPE_KEEPS = "*@_+-./";
constexpr std::string_view URI_UNRESERVED = "-._~";
constexpr std::string_view URI_RESERVED = ":/?#@!$&'()*+,;=";

bool isLetterOrDigit(char sign)
{
    return (sign >= '0' && sign <= '9') || (sign >= 'A' && sign <= 'Z') || (sign >= 'a' && sign <= 'z');
}

bool isOneOf(char sign, std::string_view signs)
{
    return signs.find(sign) != signs.npos;
}

void appendHex(std::string& text, unsigned number, int digits)
{
    // Highest digit first: 0x416 with 4 digits is shifted by 12, 8, 4 and 0 and gives "0416".
    while (digits-- > 0)
        text += HEX_DIGITS[number >> (4 * digits) & 0xF];
}

std::optional<char32_t> numberIn(std::string_view digits, int base)
{
    uint32_t number = 0;
    // from_chars stops at the first foreign sign and takes no plus or minus for an unsigned
    // number, so "4G" is refused by its end and "+4" by its error.
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number, base);
    if (digits.empty() || error != std::errc() || end != digits.data() + digits.size())
        return std::nullopt;
    return number;
}

std::optional<char32_t> hexAt(std::string_view text, size_t place, size_t count)
{
    // substr would shorten a group at the end of the text, and "%4" would then pass as a byte.
    return place + count <= text.size() ? numberIn(text.substr(place, count), 16) : std::nullopt;
}

std::string encodeUriKeeping(std::string_view text, std::string_view kept)
{
    std::string result;
    for (char sign : text) {
        if (isLetterOrDigit(sign) || isOneOf(sign, URI_UNRESERVED) || isOneOf(sign, kept)) {
            result += sign;
            continue;
        }
        result += '%';
        appendHex(result, static_cast<unsigned char>(sign), 2);
    }
    return result;
}

// The bytes behind a run of "%XX".
std::string bytesBehind(std::string_view text)
{
    std::string bytes;
    while (text.starts_with('%')) {
        std::optional<char32_t> byte = hexAt(text, 1, 2);
        if (!byte)
            break;
        bytes += static_cast<char>(*byte);
        text.remove_prefix(3);
    }
    return bytes;
}

// The character behind "&name;" or "&#number;", given without its first and last sign.
std::optional<char32_t> referredCharacter(std::string_view name)
{
    constexpr std::pair<std::string_view, char32_t> NAMED[] = {
        {"amp", '&'}, {"lt", '<'}, {"gt", '>'}, {"quot", '"'}, {"apos", '\''}};
    for (const auto& [known, code] : NAMED)
        if (name == known)
            return code;
    if (!name.starts_with('#'))
        return std::nullopt;
    // "&#65;" and "&#x41;" are both "A". Zero and numbers that isCharacter refuses count as no
    // reference.
    name.remove_prefix(1);
    bool isHex = name.starts_with('x');
    std::optional<char32_t> code = isHex ? numberIn(name.substr(1), 16) : numberIn(name, 10);
    return code && *code != 0 && isCharacter(*code) ? code : std::nullopt;
}

bool isTag(std::string_view text)
{
    // A "<" before a digit or a blank, or with no ">" after it, is plain text, as in "a < b" or
    // "<3".
    return text.size() > 1 && (isLetterOrDigit(text[1]) || isOneOf(text[1], "/!?")) &&
           !(text[1] >= '0' && text[1] <= '9') && text.find('>') != text.npos;
}

}

std::string escape(std::string_view text)
{
    std::string result;
    for (char16_t unit : unitsOf(text)) {
        char sign = unit < 0x80 ? static_cast<char>(unit) : '\0';
        if (sign && (isLetterOrDigit(sign) || isOneOf(sign, ESCAPE_KEEPS))) {
            result += sign;
            continue;
        }
        result += unit < 0x100 ? "%" : "%u";
        appendHex(result, unit, unit < 0x100 ? 2 : 4);
    }
    return result;
}

std::string unescape(std::string_view text)
{
    // Gathered as units, because a character above U+FFFF is escaped as two "%u" groups that make
    // a character only together.
    std::u16string units;
    for (size_t i = 0; i < text.size();) {
        bool isLong = text.substr(i).starts_with("%u");
        std::optional<char32_t> unit;
        if (text[i] == '%')
            unit = isLong ? hexAt(text, i + 2, 4) : hexAt(text, i + 1, 2);
        if (unit) {
            units += static_cast<char16_t>(*unit);
            i += isLong ? 6 : 3;
            continue;
        }
        size_t size = firstCharacter(text.substr(i)).size;
        units += unitsOf(text.substr(i, size));
        i += size;
    }
    return textOfUnits(units);
}

std::string encodeUri(std::string_view text)
{
    return encodeUriKeeping(text, URI_RESERVED);
}

std::string encodeUriComponent(std::string_view text)
{
    return encodeUriKeeping(text, {});
}

std::string decodeUri(std::string_view text)
{
    std::string result;
    while (!text.empty()) {
        // Twelve signs are four groups, the most that one UTF-8 character takes. "%C3%BC" gives
        // two bytes and one "ü", so six signs are taken off. Of a broken group the "%" is copied,
        // and the search goes on right behind it.
        std::string bytes = bytesBehind(text.substr(0, 12));
        Character character = bytes.empty() ? Character{} : firstCharacter(bytes);
        if (!character.isValid) {
            result += text[0];
            text.remove_prefix(1);
            continue;
        }
        result += bytes.substr(0, character.size);
        text.remove_prefix(3 * character.size);
    }
    return result;
}

std::string decodeMarkup(std::string_view text)
{
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '<')
            return isTag(text.substr(i)) ? result : std::string(text);
        if (text[i] != '&') {
            result += text[i];
            continue;
        }
        size_t end = text.find(';', i);
        std::optional<char32_t> code;
        if (end != text.npos)
            code = referredCharacter(text.substr(i + 1, end - i - 1));
        // One unknown reference undoes the whole: the original comes back, with the references
        // before it undecoded as well.
        if (!code)
            return std::string(text);
        appendCharacter(result, *code);
        i = end;
    }
    return result;
}

}

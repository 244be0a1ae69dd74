/*
 * Turns a string into characters that each carry a colour and a scale, either as typed or with
 * tags obeyed. The reader works from the front of the text: a known tag adds a line break or
 * changes a stack of looks, and what isn't one is decoded as a character with the topmost look. An
 * opening font tag pushes a look and a closing one pops it, so text after a nested tag regains the
 * look around it.
 */
#include "platform/display/TextLayout.h"

#include "platform/base/Characters.h"
#include "platform/base/Text.h"

#include <charconv>
#include <cmath>

namespace quenbrook {

namespace {

struct Look {
    int color;
    double scale;
};

// The value of `name='…'` in a tag, with either kind of quotes.
std::optional<std::string_view> attribute(std::string_view tag, std::string_view name)
{
    // Only the first occurrence is looked at, and it counts only after a space: `bgcolor='…'`
    // doesn't pass for `color`.
    size_t start = tag.find(std::string(name) + "=");
    if (start == std::string_view::npos || start == 0 || tag[start - 1] != ' ')
        return {};
    start += name.size() + 1;
    char quote = start < tag.size() ? tag[start] : ' ';
    if (quote != '\'' && quote != '"')
        return {};
    size_t end = tag.find(quote, start + 1);
    if (end == std::string_view::npos)
        return {};
    return tag.substr(start + 1, end - start - 1);
}

// Decimal, or hexadecimal after # or 0x. One character that doesn't belong voids the whole value,
// and bits above the lowest 24 are dropped: #7FAFEBFF gives 0xAFEBFF.
std::optional<int> colorOf(std::string_view text)
{
    int base = 10;
    if (text.starts_with("#")) {
        text.remove_prefix(1);
        base = 16;
    } else if (text.starts_with("0x")) {
        text.remove_prefix(2);
        base = 16;
    }
    int color = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), color, base);
    bool isWhole = error == std::errc() && end == text.data() + text.size();
    return isWhole ? std::optional(color & 0xFFFFFF) : std::nullopt;
}

class MarkupReader {
public:
    MarkupReader(std::string_view text, int color, double size) : rest(text), size(size)
    {
        // This lowest look is never popped, so `looks.back()` is there even after surplus closing
        // tags.
        looks.push_back({color, 1});
    }

    std::vector<TextCharacter> read()
    {
        while (!rest.empty()) {
            if (rest.front() == '<' && readTag())
                continue;
            Character character = firstCharacter(rest);
            add(character.code);
            rest.remove_prefix(character.size);
        }
        return std::move(result);
    }

private:
    // False for whatever is no tag of ours.
    bool readTag()
    {
        size_t end = rest.find('>');
        if (end == std::string_view::npos)
            return false;
        // Lowered once here, so the comparisons and the attribute search find capitals too.
        // Nothing is taken from `rest` until the tag is known; otherwise its < is read as a
        // letter.
        std::string tag = lower(rest.substr(1, end - 1));
        if (tag == "br" || tag == "br/" || tag == "br /")
            add('\n');
        else if (tag == "/font" && looks.size() > 1)
            looks.pop_back();
        else if (tag == "font" || tag.starts_with("font "))
            open(tag);
        else
            return false;
        rest.remove_prefix(end + 1);
        return true;
    }

    void open(std::string_view tag)
    {
        // Starts from the surrounding look, so an attribute that is absent or unreadable is
        // inherited.
        Look look = looks.back();
        if (auto value = attribute(tag, "color"))
            look.color = colorOf(*value).value_or(look.color);
        if (auto value = attribute(tag, "size")) {
            double wanted = 0;
            std::from_chars(value->data(), value->data() + value->size(), wanted);
            // Against the format's size, not the surrounding tag's: 20 in a format of 16 gives
            // 1.25 at any depth.
            if (wanted > 0 && std::isfinite(wanted) && size > 0)
                look.scale = wanted / size;
        }
        looks.push_back(look);
    }

    void add(char32_t code) { result.push_back({code, looks.back().color, looks.back().scale}); }

    std::string_view rest;
    double size;
    std::vector<Look> looks;
    std::vector<TextCharacter> result;
};

}

std::vector<TextCharacter> plainCharacters(std::string_view text, int color)
{
    std::vector<TextCharacter> result;
    result.reserve(text.size());
    while (!text.empty()) {
        Character character = firstCharacter(text);
        result.push_back({character.code, color});
        text.remove_prefix(character.size);
    }
    return result;
}

std::vector<TextCharacter> markedCharacters(std::string_view text, int color, double size)
{
    return MarkupReader(text, color, size).read();
}

}

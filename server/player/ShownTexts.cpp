#include "server/player/ShownTexts.h"

#include "platform/base/Text.h"

#include <utf8proc.h>

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr size_t LONGEST_NAME = 40;
constexpr size_t LONGEST_ADDRESS = 1000;

// Letters and signs without any picture of their own, whatever their kind says.
constexpr utf8proc_int32_t EMPTY_SIGNS[] = {0x115F, 0x1160, 0x2800, 0x3164, 0xFFA0};

bool isVisible(const std::string& character)
{
    utf8proc_int32_t code = -1;
    utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(character.data()),
                     static_cast<utf8proc_ssize_t>(character.size()), &code);
    if (code < 0 || std::ranges::count(EMPTY_SIGNS, code) > 0)
        return false;
    // Blanks, controls and marks that only change their neighbours. Signs that are newer than the tables count.
    const std::string_view kind = utf8proc_category_string(code);
    return !kind.starts_with('Z') && !kind.starts_with('M') && kind != "Cc" && kind != "Cf" && kind != "Cs";
}

}

std::string lineOf(std::string_view text, size_t longest)
{
    std::string line = cut(text, longest);
    std::ranges::replace_if(
        line, [](char sign) { return static_cast<unsigned char>(sign) < ' '; }, ' ');
    if (std::ranges::none_of(characters(line), isVisible))
        return "";
    const size_t begin = line.find_first_not_of(' ');
    return line.substr(begin, line.find_last_not_of(' ') - begin + 1);
}

std::string nameOf(std::string_view text)
{
    return lineOf(text, LONGEST_NAME);
}

std::string pictureOf(std::string_view address)
{
    return address.size() <= LONGEST_ADDRESS ? std::string(address) : "";
}

}

#include "platform/data/Base64.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr std::string_view SIGNS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string withSigns(std::string text, std::string_view from, std::string_view to)
{
    for (char& sign : text) {
        size_t place = from.find(sign);
        if (place != from.npos)
            sign = to[place];
    }
    return text;
}

}

std::string Base64::encode(ByteView bytes)
{
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        size_t count = std::min<size_t>(3, bytes.size() - i);
        uint32_t group = 0;
        for (size_t k = 0; k < 3; ++k)
            group = group << 8 | (k < count ? bytes[i + k] : 0);
        for (size_t k = 0; k < 4; ++k)
            text += k <= count ? SIGNS[group >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

std::optional<Bytes> Base64::decode(std::string_view text)
{
    Bytes bytes;
    uint32_t group = 0;
    size_t signs = 0;
    while (!text.empty() && (text.back() == '=' || text.back() == '\n' || text.back() == '\r'))
        text.remove_suffix(1);
    for (char sign : text) {
        if (sign == '\n' || sign == '\r')
            continue;
        size_t place = SIGNS.find(sign);
        if (place == SIGNS.npos)
            return std::nullopt;
        group = group << 6 | static_cast<uint32_t>(place);
        // The first sign of four completes no byte.
        if (signs++ % 4 != 0)
            bytes.push_back(static_cast<uint8_t>(group >> (6 - 2 * ((signs - 1) % 4))));
    }
    return signs % 4 == 1 ? std::nullopt : std::optional(std::move(bytes));
}

std::string Base64::encodeForAddress(ByteView bytes)
{
    return withSigns(encode(bytes), "+/", "-_");
}

std::optional<Bytes> Base64::decodeFromAddress(std::string_view text)
{
    return decode(withSigns(std::string(text), "-_", "+/"));
}

}

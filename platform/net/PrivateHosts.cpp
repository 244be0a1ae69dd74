#include "platform/net/PrivateHosts.h"

#include <arpa/inet.h>

#include <algorithm>

namespace quenbrook {

namespace {

struct Range {
    uint32_t start;
    int bits;
};

// Addresses of special use: own machine, private networks, groups and those that are kept free.
constexpr Range NOT_PUBLIC[] = {
    {0x00000000, 8},  {0x0A000000, 8},  {0x64400000, 10}, {0x7F000000, 8},
    {0xA9FE0000, 16}, {0xAC100000, 12}, {0xC0000000, 24}, {0xC0000200, 24},
    {0xC0A80000, 16}, {0xC6120000, 15}, {0xE0000000, 3},
};

bool isPrivate(uint32_t address)
{
    return std::any_of(std::begin(NOT_PUBLIC), std::end(NOT_PUBLIC),
                       [&](const Range& range) { return (address ^ range.start) >> (32 - range.bits) == 0; });
}

uint32_t numberAt(const uint8_t* bytes)
{
    return uint32_t(bytes[0]) << 24 | uint32_t(bytes[1]) << 16 | uint32_t(bytes[2]) << 8 | bytes[3];
}

}

bool isPrivateAddress(const std::string& address)
{
    uint8_t bytes[16];
    if (inet_pton(AF_INET, address.c_str(), bytes) == 1)
        return isPrivate(numberAt(bytes));
    if (inet_pton(AF_INET6, address.c_str(), bytes) != 1)
        return true;
    // An IPv4 address in the clothes of the newer form.
    bool isMapped =
        std::all_of(bytes, bytes + 10, [](uint8_t byte) { return byte == 0; }) && bytes[10] == 0xFF;
    bool isTranslated = numberAt(bytes) == 0x0064FF9B;
    if (isMapped || isTranslated)
        return isPrivate(numberAt(bytes + 12));
    // Public ones all lie in 2000::/3.
    return bytes[0] >> 5 != 1;
}

}

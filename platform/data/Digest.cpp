#include "platform/data/Digest.h"

#include "platform/base/Text.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <stdexcept>

namespace quenbrook {

std::string Digest::digitsOf(ByteView bytes)
{
    std::string digits;
    for (uint8_t byte : bytes)
        digits += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
    return digits;
}

std::string Digest::md5(ByteView bytes)
{
    uint8_t sum[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), sum, &size, EVP_md5(), nullptr))
        throw std::runtime_error("this system offers no MD5");
    return digitsOf({sum, size});
}

std::string Digest::seal(std::string_view text, std::string_view key)
{
    const ByteView bytes = bytesOf(text);
    uint8_t sum[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), bytes.data(), bytes.size(), sum, &size))
        throw std::runtime_error("this system offers no SHA-256");
    return digitsOf({sum, size});
}

std::string Digest::md5OfUnits(std::string_view text)
{
    Bytes bytes;
    auto put = [&](unsigned byte) { bytes.push_back(static_cast<uint8_t>(byte)); };
    for (char16_t unit : unitsOf(text)) {
        if (unit < 0x80) {
            put(unit);
        } else if (unit < 0x800) {
            put(0xC0 | unit >> 6);
            put(0x80 | (unit & 0x3F));
        } else {
            put(0xE0 | unit >> 12);
            put(0x80 | (unit >> 6 & 0x3F));
            put(0x80 | (unit & 0x3F));
        }
    }
    return md5(bytes);
}

}

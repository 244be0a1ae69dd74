#pragma once

#include "platform/base/Bytes.h"

#include <string>

namespace quenbrook {

class Digest {
public:
    // 32 lower-case digits.
    static std::string md5(ByteView bytes);
    static std::string md5(std::string_view text) { return md5(bytesOf(text)); }

    // For signatures, as the server makes them: each half of a surrogate pair is encoded by itself, unlike
    // in UTF-8.
    static std::string md5OfUnits(std::string_view text);

    // Proves that who made it has the key: HMAC with SHA-256, 64 lower-case digits.
    static std::string seal(std::string_view text, std::string_view key);

    // Two lower-case digits a byte.
    static std::string digitsOf(ByteView bytes);
};

}

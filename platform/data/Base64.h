#pragma once

#include "platform/base/Bytes.h"

#include <optional>
#include <string>

namespace quenbrook {

class Base64 {
public:
    static std::string encode(ByteView bytes);
    // Line breaks and missing "=" at the end don't matter.
    static std::optional<Bytes> decode(std::string_view text);

    // The form for addresses: "-" and "_" in place of "+" and "/", with "=" kept.
    static std::string encodeForAddress(ByteView bytes);
    static std::optional<Bytes> decodeFromAddress(std::string_view text);
};

}

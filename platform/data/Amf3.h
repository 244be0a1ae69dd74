#pragma once

#include "platform/base/Value.h"

#include <optional>

namespace quenbrook {

// The binary form of values on the wire and in stored files.
class Amf3 {
public:
    // Reads one value from the first byte on and ignores what follows. Unset when the bytes are broken or
    // hold kinds that nobody sends (dates, XML, vectors, dictionaries); null is a value.
    static std::optional<Value> decode(ByteView bytes);

    static Bytes encode(const Value& value);

    // Lists and records may lie this deep in each other.
    static constexpr int MAX_DEPTH = 100;
};

}

#pragma once

#include "platform/base/Bytes.h"

namespace quenbrook {

// Bytes in the zlib form, changed in place.
class Compression {
public:
    static void deflate(Bytes& bytes);

    // False when they are no such bytes or would grow beyond the limit; then they stay as they were.
    static bool inflate(Bytes& bytes);

    static constexpr size_t MAX_INFLATED = 64 << 20;
};

}

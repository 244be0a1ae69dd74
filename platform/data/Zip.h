#pragma once

#include "platform/base/Bytes.h"

#include <map>
#include <optional>
#include <string>

namespace quenbrook {

class Zip {
public:
    // All that the files may hold together.
    static constexpr size_t MAX_UNPACKED = 256 << 20;

    // The files by path. None when the bytes are no archive, or a broken or too large one.
    static std::optional<std::map<std::string, Bytes>> read(ByteView archive);
};

}

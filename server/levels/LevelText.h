#pragma once

#include "platform/base/Value.h"

#include <stdexcept>
#include <string>
#include <string_view>

namespace quenbrook::server {

// A level file that can't be read, with the line where it goes wrong.
class LevelTextError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Reads a level as people write it (see levels/README.md) into the record that the client gets.
Value readLevelText(std::string_view text);

}

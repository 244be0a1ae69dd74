#pragma once

#include <stdexcept>

namespace quenbrook::art {

// A source that can't be packed. The text names the file.
class Fault : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}

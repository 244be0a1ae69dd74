#pragma once

#include "platform/base/Value.h"

namespace quenbrook::social {

class Utils {
public:
    // The server makes the same text of the variables and compares.
    static std::string generateSignature(const Value& variables, const std::string& key);
};

}

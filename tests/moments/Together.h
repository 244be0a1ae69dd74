#pragma once

#include <string>
#include <vector>

namespace quenbrook {

// Which windows may stand together.
class Together {
public:
    // "" where nothing is wrong. The windows come from the lowest to the topmost.
    static std::string faultOf(bool isInLevel, const std::vector<std::string>& windows);
};

}

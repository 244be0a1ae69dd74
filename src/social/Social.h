#pragma once

#include <string>

namespace quenbrook {

class Value;

// The social and server layer.
class Social {
public:
    static std::string domain();
    static std::string network();
    static std::string linkedNetwork();
    static bool isLogged();
    static std::string krvuid();
    static void setWallParams(const Value& value);
};

}

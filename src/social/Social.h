#pragma once

#include <string>

namespace quenbrook {

class Value;

// The social and server layer.
class Social {
public:
    // Base address of the game server, "" before there is one.
    static std::string domain();
    // Code of the social network, "" before the layer is ready.
    static std::string network();
    static void setWallParams(const Value& value);
};

}

#pragma once

#include <string>

namespace quenbrook::social {

// Lines for whoever develops. They never reach the game's own log, which players send.
class Log {
public:
    static void write(const std::string& line);
};

}

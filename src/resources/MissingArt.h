#pragma once

#include <string>
#include <vector>

namespace quenbrook {

// What the code asked for and did not find: a scene is complete when there is none.
struct MissingArt {
    static void report(const std::string& line);
    // Each once.
    static const std::vector<std::string>& lines();
};

}

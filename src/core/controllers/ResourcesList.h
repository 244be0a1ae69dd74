#pragma once

#include <string>
#include <vector>

namespace quenbrook {

// A file of the art folder, under which name it is kept, and its version.
struct ResourceEntry {
    std::string url;
    std::string name = {};
    std::string version = "1";
};

// What the start loads.
class ResourcesList {
public:
    static std::vector<ResourceEntry> preloaderList();
    // Versions as "path?tm=version", joined by "|".
    static void updateVersions(const std::string& versions);
};

}

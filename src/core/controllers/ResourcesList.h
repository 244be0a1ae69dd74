#pragma once

#include <string>
#include <vector>

namespace quenbrook {

// A file of the art, by its path in the art folder.
struct ResourceEntry {
    std::string url;
    // Under which it is kept; "" for the file's own name.
    std::string name = {};
    std::string version = "1";
};

// The art and the sounds that the start loads.
class ResourcesList {
public:
    // Of the loading screen itself.
    static std::vector<ResourceEntry> preloaderList();
    static std::vector<ResourceEntry> all();
    static std::vector<ResourceEntry> sounds();
    // The skeletal sets among them, in the order of parsing.
    static std::vector<std::string> anims();

    // The files of a skeletal set.
    static std::vector<ResourceEntry> skeletalSet(const std::string& folder, const std::string& name);

    // Versions as "path?tm=version", joined by "|". An empty text changes nothing.
    static void updateVersions(const std::string& versions);
    // With the versions that the server named.
    static std::vector<ResourceEntry> applyVersions(std::vector<ResourceEntry> entries);

    // Half the pixels for the largest sheets on devices with little memory.
    static double getNeedScale(const std::string& resourceName);
};

}

#pragma once

#include "platform/base/Promise.h"

#include <string>
#include <vector>

namespace quenbrook {

struct ResourceEntry;
class Value;

// Art changes between releases: a file that the server has in a newer version is downloaded into storage and
// preferred to the shipped one. Paths are those of the art folder.
class FileLoader {
public:
    // Tests want the shipped files.
    static void preferBundledAssets(bool value);

    // Once a run: the art host and the server's time stamps, {part: [{url, tm}]}. Before it nothing is
    // downloaded.
    static void init(const std::string& artHost, const Value& versions);

    // Makes sure that there is a current copy. Gives its location in storage, "" when the shipped one is
    // current. Fails when it can't be downloaded, for the rest of the run.
    static Promise<std::string> loadFile(const std::string& path);
    // Whether all are there. The first failure answers at once.
    static Promise<bool> loadMany(const std::vector<ResourceEntry>& files);

    // The copy to read for a location in the art folder; other locations come back unchanged.
    static std::string getExistPath(const std::string& location);
};

}

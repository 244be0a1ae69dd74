#pragma once

#include "platform/base/Promise.h"

#include <string>

namespace quenbrook {

// The newest version of art: the shipped file, or a copy of the art host's in storage.
class FileLoader {
public:
    // The location of the copy in storage, "" when the shipped file is to be used.
    static Promise<std::string> loadFile(const std::string& path);
    // The stored copy's location where that is to be used, else the given one.
    static std::string getExistPath(const std::string& location);
};

}

#pragma once

#include "platform/base/Bytes.h"

#include <filesystem>
#include <map>
#include <string>

namespace quenbrook::server {

class Content;

// The static data as clients load it, packed once at the start.
class StaticFiles {
public:
    StaticFiles(const Content& content, const std::filesystem::path& artFolder);

    // "data_en.zip"; English for other languages.
    const Bytes& find(const std::string& name) const;

private:
    std::map<std::string, Bytes> files;
};

}

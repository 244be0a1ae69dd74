#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <mutex>
#include <string>

namespace quenbrook::art {

// Numbers that change when a source does, or anything that it shows.
class SourceStates {
public:
    // Of a file, or of all files below a folder.
    uint64_t of(const std::filesystem::path& source);

private:
    uint64_t ofFile(const std::filesystem::path& file);
    // Other drawings, by their path or as symbols.
    uint64_t ofShown(const std::filesystem::path& drawing, const std::string& text);

    std::mutex guard;
    std::map<std::filesystem::path, uint64_t> known;
};

std::string readFile(const std::filesystem::path& file);

}

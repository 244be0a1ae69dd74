#include "art/tool/SourceStates.h"

#include "art/tool/Sources.h"

#include <fstream>
#include <set>
#include <sstream>
#include <vector>

namespace quenbrook::art {

namespace {

namespace fs = std::filesystem;

uint64_t mix(uint64_t hash, const std::string& text)
{
    for (unsigned char byte : text)
        hash = (hash ^ byte) * 1099511628211u;
    return hash * 31 + text.size();
}

std::vector<std::string> valuesOf(const std::string& attribute, const std::string& text)
{
    std::vector<std::string> values;
    const std::string start = " " + attribute + "=\"";
    for (size_t at = text.find(start); at != std::string::npos; at = text.find(start, at)) {
        at += start.size();
        values.push_back(text.substr(at, text.find('"', at) - at));
    }
    return values;
}

}

std::string readFile(const fs::path& file)
{
    std::ifstream in(file, std::ios::binary);
    std::ostringstream text;
    text << in.rdbuf();
    return text.str();
}

uint64_t SourceStates::of(const fs::path& source)
{
    std::lock_guard lock(guard);
    if (!fs::is_directory(source))
        return ofFile(source);
    std::set<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(source))
        if (entry.is_regular_file())
            files.insert(entry.path());
    uint64_t state = 0;
    for (const fs::path& file : files)
        state = mix(state, file.filename().string() + std::to_string(ofFile(file)));
    return state;
}

uint64_t SourceStates::ofFile(const fs::path& file)
{
    const fs::path name = file.lexically_normal();
    // Drawings that show each other in a circle end here; drawing them tells what is wrong.
    auto [entry, isNew] = known.emplace(name, 0);
    if (!isNew)
        return entry->second;
    const std::string text = readFile(name);
    uint64_t state = mix(14695981039346656037u, text);
    if (name.extension() == ".svg")
        state ^= ofShown(name, text);
    return known[name] = state;
}

uint64_t SourceStates::ofShown(const fs::path& drawing, const std::string& text)
{
    uint64_t state = 0;
    for (const std::string& path : valuesOf("href", text))
        if (!path.starts_with("#"))
            state = mix(state, std::to_string(ofFile(drawing.parent_path() / path)));
    // Of a placed symbol only its kind and size are taken over, which stand in its first tag.
    for (const std::string& name : valuesOf("data-use", text)) {
        const fs::path file = fileOfSymbol(name);
        const std::string content = readFile(file);
        state = mix(state, (file.empty() ? "" : packOf(name)) + content.substr(0, content.find('>')));
    }
    for (const std::string& name : valuesOf("data-anim", text))
        state = mix(state, isAnimation(name) ? name : "");
    return state;
}

}

#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace quenbrook::art {

// What the folders of the art hold.
struct Folders {
    // Symbols with names that code reaches.
    std::vector<std::filesystem::path> layouts;
    // Animated pictures.
    std::vector<std::filesystem::path> animations;
    // Pictures that are loaded by their path.
    std::vector<std::filesystem::path> pictures;
};

Folders findFolders(const std::filesystem::path& source);

// Writes packs into the folder of the game's assets, each only when something that it is made of changed.
class Packing {
public:
    Packing(std::filesystem::path source, std::filesystem::path target, const Folders& folders);

    void packLayouts(const std::filesystem::path& folder);
    void packAnimations(const std::filesystem::path& folder);
    void packPictures(const std::filesystem::path& folder);
    void copy(const std::string& folder, const std::string& extension);

    // Runs the work when one of the sources changed since it last succeeded.
    using Work = std::function<void(const std::filesystem::path& output)>;
    void ifChanged(const std::string& name, const std::vector<std::filesystem::path>& sources,
                   const Work& work, const std::string& more = {});

    // The time stamp of each file, by which the game knows newer ones from the server.
    void writeMeta() const;

private:
    double pixelsOf(const std::filesystem::path& folder) const;

    std::filesystem::path source;
    std::filesystem::path target;
    std::map<std::string, double> pixels;
    // What layouts use of each other, and the pictures that all may show.
    std::string sharedState;
};

}

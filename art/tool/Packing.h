#pragma once

#include "art/tool/SourceStates.h"

#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <set>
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
// Its operations may run at the same time.
class Packing {
public:
    Packing(std::filesystem::path source, std::filesystem::path target);

    void packLayouts(const std::filesystem::path& folder);
    void packAnimations(const std::filesystem::path& folder);
    void packPictures(const std::filesystem::path& folder);
    void copy(const std::string& folder, const std::string& extension);

    // Runs the work when the source changed since it last succeeded, or when what it made is gone. `settings`
    // is what the result depends on besides.
    using Files = std::vector<std::filesystem::path>;
    using Work = std::function<Files()>;
    void ifChanged(const std::filesystem::path& source, const std::string& settings, const Work& work);

    // Where the game looks for what is made of a folder.
    std::filesystem::path outputOf(const std::filesystem::path& folder) const;

    // Once all is packed: removes what was made of sources that are gone.
    void removeLeftovers();
    // The time stamp of each file, by which the game knows newer ones from the server.
    void writeMeta() const;

private:
    // A line of packs.txt.
    struct Settings {
        double pixels = 1;
        std::string output;
    };

    double pixelsOf(const std::filesystem::path& folder) const;
    bool isDone(const std::filesystem::path& stamp, const std::string& state) const;
    void removeWithFiles(const std::filesystem::path& stamp) const;

    std::filesystem::path source;
    std::filesystem::path target;
    std::map<std::string, Settings> settingsOf;
    SourceStates states;
    std::mutex guard;
    // Stamps of this run; each lists what was made of its source.
    std::set<std::filesystem::path> stamps;
};

}

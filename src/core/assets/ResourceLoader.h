#pragma once

#include "core/controllers/ResourcesList.h"
#include "platform/base/Callback.h"
#include "platform/base/Value.h"

#include <optional>

namespace quenbrook {

class ResourceManager;

struct ResourceLoaderOptions {
    Callback<> onLoad = {};
    // From 0 to 1: one half for the files, the other for the skeletal sets.
    Callback<double> onProgress = {};
    // Skeletal sets among the files, in the order of parsing.
    std::vector<std::string> animNames = {};
    // The shipped files, even if the download cache holds newer ones.
    bool isShipped = false;
};

// One batch of files. What it brings is there when it calls back, also when some files are missing.
class ResourceLoader : public Disposable {
public:
    explicit ResourceLoader(std::vector<ResourceEntry> parts, ResourceLoaderOptions options = {});

    const std::vector<ResourceEntry>& getParts() const { return parts; }
    // Their locations
    const std::vector<std::string>& getPartsUrls() const { return locations; }
    // The same files in the same order.
    bool isEqual(const ResourceLoader& other) const;
    // Whoever waited for it is gone.
    bool isAbandoned() const { return wasAwaited && !options.onLoad; }

    // Called by the manager, which hears of the end before the batch's own callback.
    void load(const ResourceManager& manager, Callback<> onLoaded);

protected:
    void onMade() override;

private:
    // A skeletal set that is parsed piece by piece.
    struct SkeletalSet {
        std::string name;
        Value data;
        std::vector<Value> chunks;
        size_t parsed = 0;
    };

    void onFilesProgress(double progress);
    void registerSymbols();

    void parseLater();
    void parseStep();
    SkeletalSet takeSkeletalSet(const std::string& name) const;
    void parseChunk(SkeletalSet& set) const;
    void addAtlas(const SkeletalSet& set) const;

    void finish();

    std::vector<ResourceEntry> parts;
    ResourceLoaderOptions options;
    const bool wasAwaited;
    // Fixed when the batch is made.
    std::vector<std::string> locations;
    std::vector<std::string> symbolFiles;

    std::optional<SkeletalSet> current;
    size_t setsParsed = 0;
    Callback<> onLoaded;
};

}

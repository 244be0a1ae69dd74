#pragma once

#include "core/controllers/ResourcesList.h"
#include "platform/base/Callback.h"

namespace quenbrook {

struct ResourceLoaderOptions {
    Callback<> onLoad = {};
    // From 0 to 1.
    Callback<double> onProgress = {};
    // Skeletal sets among the files, in the order of parsing.
    std::vector<std::string> animNames = {};
};

// One batch of files for the `ResourceManager`.
class ResourceLoader : public Counted {
public:
    ResourceLoader(std::vector<ResourceEntry> parts, ResourceLoaderOptions options);

    const ResourceLoaderOptions& getOptions() const { return options; }

private:
    std::vector<ResourceEntry> parts;
    ResourceLoaderOptions options;
};

}

#pragma once

#include "core/assets/ResourceLoader.h"

#include <deque>
#include <set>

namespace quenbrook {

// Loads art and sounds, one batch at a time, and no file twice.
class ResourceManager : public Disposable {
public:
    // A batch that equals one waiting or running is dropped, and never calls back.
    void load(Ref<ResourceLoader> resourceLoader);
    // Forgets the files' assets. Whoever shows them keeps them.
    void unload(const std::vector<ResourceEntry>& entries);
    bool isPartLoaded(const std::string& url) const { return loadedParts.contains(url); }

    // Waiting batches don't start while it is locked.
    void lock() { locked = true; }
    void unlock();

    // What the start loads, as the server's answer leaves it.
    void updateFromServer(std::vector<ResourceEntry> parts);
    const std::vector<ResourceEntry>& getNeedToLoadAssets() const { return all; }

    void dispose() override;

private:
    void startNext();
    void onLoaded();

    std::deque<Ref<ResourceLoader>> queue;
    Ref<ResourceLoader> currentLoading;
    std::set<std::string> loadedParts;
    std::vector<ResourceEntry> all;
    bool locked = false;
};

}

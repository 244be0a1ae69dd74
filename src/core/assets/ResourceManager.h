#pragma once

#include "core/assets/ResourceLoader.h"

namespace quenbrook {

class Value;

// Loads art and sounds, one batch at a time.
class ResourceManager : public Disposable {
public:
    void load(Ref<ResourceLoader> resourceLoader);
    void unload(const std::vector<ResourceEntry>& parts);
    void unlock();
    void updateFromServer(const Value& files, const std::string& partsUrl);
};

}

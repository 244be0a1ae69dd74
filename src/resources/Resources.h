#pragma once

#include "platform/base/Bytes.h"
#include "platform/base/Callback.h"

#include <string>

namespace quenbrook {

class ArmatureFactory;
class AssetManager;

// All loaded art and sound, by name.
class Resources {
public:
    // With an empty factory of armatures.
    static void init(Ref<AssetManager> assetManager);
    static bool isInited();

    // An error before `init`.
    static AssetManager& getAssetManager();
    static ArmatureFactory& getFactory();

    // Forgets all skeletal data.
    static void recreateDBFactory();

    // Whole packs that the asset manager holds as bytes: archives of a layout pack, and skeletal data, whose
    // names contain "_anim". A broken one counts as done.
    static void parseAll(const Callback<>& onComplete);
    static void parseResource(const Bytes& bytes, const std::string& name, const Callback<>& onDone);
};

}

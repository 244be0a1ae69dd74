#pragma once

#include "platform/base/Ref.h"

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
};

}

/*
 * Holds the asset manager and the armature factory for the current run. `init` sets both, and the
 * getters pass through `inited`, which throws until then.
 */
#include "resources/Resources.h"

#include "platform/base/Run.h"
#include "platform/display/AssetManager.h"
#include "platform/skeleton/ArmatureFactory.h"

#include <stdexcept>

namespace quenbrook {

namespace {

struct Registry {
    Ref<AssetManager> assetManager;
    std::unique_ptr<ArmatureFactory> factory;
};

PerRun<Registry> registry;

Registry& inited()
{
    // Checking the manager is enough, since `init` creates the factory along with it.
    if (!Resources::isInited())
        throw std::logic_error("Resources must be inited");
    return *registry;
}

}

void Resources::init(Ref<AssetManager> assetManager)
{
    registry->assetManager = std::move(assetManager);
    recreateDBFactory();
}

bool Resources::isInited()
{
    return registry->assetManager != nullptr;
}

AssetManager& Resources::getAssetManager()
{
    return *inited().assetManager;
}

ArmatureFactory& Resources::getFactory()
{
    return *inited().factory;
}

void Resources::recreateDBFactory()
{
    // The old factory is destroyed here, so references from `getFactory` must not be kept across
    // this call.
    registry->factory = std::make_unique<ArmatureFactory>();
}

}

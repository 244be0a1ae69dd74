#include "core/assets/ResourceManager.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ResourceManager::load(Ref<ResourceLoader> resourceLoader)
{
    notBuiltYet("ResourceManager.load", resourceLoader->getOptions().onLoad);
}

void ResourceManager::unload(const std::vector<ResourceEntry>&)
{
    notBuiltYet("ResourceManager.unload");
}

void ResourceManager::unlock()
{
    notBuiltYet("ResourceManager.unlock");
}

void ResourceManager::updateFromServer(const Value&, const std::string&)
{
    notBuiltYet("ResourceManager.updateFromServer");
}

}

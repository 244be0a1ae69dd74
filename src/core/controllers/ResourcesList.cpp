#include "core/controllers/ResourcesList.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::vector<ResourceEntry> ResourcesList::preloaderList()
{
    notBuiltYet("ResourcesList.preloaderList");
    return {};
}

void ResourcesList::updateVersions(const std::string&)
{
    notBuiltYet("ResourcesList.updateVersions");
}

}

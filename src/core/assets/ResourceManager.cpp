#include "core/assets/ResourceManager.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ResourceManager::onMade()
{
    notBuiltYet("ResourceManager");
}

}

#include "userData/maps/UserMap.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Map* UserMap::getMap() const
{
    notBuiltYet("UserMap.getMap");
    return nullptr;
}

int UserMap::getNeedEnergy() const
{
    notBuiltYet("UserMap.getNeedEnergy");
    return 0;
}

bool UserMap::isEnabled() const
{
    notBuiltYet("UserMap.isEnabled");
    return true;
}

int UserMap::getMapId() const
{
    notBuiltYet("UserMap.getMapId");
    return 0;
}

bool UserMap::hasPhenomenon() const
{
    notBuiltYet("UserMap.hasPhenomenon");
    return false;
}

int UserMap::getModeId() const
{
    notBuiltYet("UserMap.getModeId");
    return 0;
}

}

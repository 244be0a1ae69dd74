#include "staticData/maps/Map.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

int Map::getAreaId() const
{
    notBuiltYet("Map.getAreaId");
    return 0;
}

int Map::getOpenMoney2() const
{
    notBuiltYet("Map.getOpenMoney2");
    return 0;
}

}

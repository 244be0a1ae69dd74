#include "staticData/maps/Map.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

int Map::getOpenMoney2() const
{
    notBuiltYet("Map.getOpenMoney2");
    return 0;
}

}

#include "staticData/mapMods/MapMods.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

MapMods::MapMods(const Value&)
{
    notBuiltYet("MapMods");
}

}

#include "staticData/maps/Maps.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Maps::Maps(const Value&)
{
    notBuiltYet("Maps");
}

}

#include "staticData/leagues/PVPLeagues.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

PVPLeagues::PVPLeagues(const Value&)
{
    notBuiltYet("PVPLeagues");
}

}

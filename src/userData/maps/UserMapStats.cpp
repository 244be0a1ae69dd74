#include "userData/maps/UserMapStats.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserMapStats::update(const Value&)
{
    notBuiltYet("UserMapStats.update");
}

}

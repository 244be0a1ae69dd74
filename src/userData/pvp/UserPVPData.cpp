#include "userData/pvp/UserPVPData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserPVPData::update(const Value&)
{
    notBuiltYet("UserPVPData.update");
}

bool UserPVPData::hasCoinsForPlay() const
{
    notBuiltYet("UserPVPData.hasCoinsForPlay");
    return false;
}

}

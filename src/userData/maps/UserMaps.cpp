#include "userData/maps/UserMaps.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserMaps::kickPhenomen(UserMap& userMap, Callback<> onComplete)
{
    notBuiltYet("UserMaps.kickPhenomen", onComplete);
}

void UserMaps::unlockMap(UserMap& userMap, int idcnt, Callback<> onComplete)
{
    notBuiltYet("UserMaps.unlockMap", onComplete);
}

void UserMaps::update(const Value&, const Value&)
{
    notBuiltYet("UserMaps.update");
}

UserMap* UserMaps::getById(int) const
{
    notBuiltYet("UserMaps.getById");
    return nullptr;
}

}

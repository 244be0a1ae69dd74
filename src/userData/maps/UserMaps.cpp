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

}

#include "userData/ads/UserAds.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

bool UserAds::isAdAvailable(const UserAdType&) const
{
    notBuiltYet("UserAds.isAdAvailable");
    return false;
}

}

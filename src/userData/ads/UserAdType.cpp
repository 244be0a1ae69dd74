#include "userData/ads/UserAdType.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

const UserAdType UserAdType::AD_ENERGY;

const UserAdType* UserAdType::getById(int)
{
    notBuiltYet("UserAdType.getById");
    return nullptr;
}

}

#include "userData/offers/UserOffer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

bool UserOffer::isAvailable() const
{
    notBuiltYet("UserOffer.isAvailable");
    return false;
}

std::string UserOffer::getName() const
{
    notBuiltYet("UserOffer.getName");
    return {};
}

std::string UserOffer::getCollectDescription() const
{
    notBuiltYet("UserOffer.getCollectDescription");
    return {};
}

}

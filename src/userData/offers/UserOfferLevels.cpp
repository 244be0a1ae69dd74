#include "userData/offers/UserOfferLevels.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

int UserOfferLevels::getId() const
{
    notBuiltYet("UserOfferLevels.getId");
    return 0;
}

std::string UserOfferLevels::getName() const
{
    notBuiltYet("UserOfferLevels.getName");
    return "";
}

int UserOfferLevels::getCurrentLevel() const
{
    notBuiltYet("UserOfferLevels.getCurrentLevel");
    return 0;
}

MapMode* UserOfferLevels::getMapMode() const
{
    notBuiltYet("UserOfferLevels.getMapMode");
    return nullptr;
}

}

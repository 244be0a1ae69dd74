#include "userData/offers/UserOfferDiamonds.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

bool UserOfferDiamonds::isDiamond()
{
    notBuiltYet("UserOfferDiamonds.isDiamond");
    return false;
}

int UserOfferDiamonds::getDiamondsHave() const
{
    notBuiltYet("UserOfferDiamonds.getDiamondsHave");
    return 0;
}

}

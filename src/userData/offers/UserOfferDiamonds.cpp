#include "userData/offers/UserOfferDiamonds.h"

#include "customDisplayObjects/Clip.h"
#include "swfParser/Builders.h"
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

Ref<Clip> UserOfferDiamonds::getCounter() const
{
    notBuiltYet("UserOfferDiamonds.getCounter");
    return $clip("offer_diamonds_counter");
}

}

#include "gui/windows/offers/offerAdWindow/OfferAdWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferAdWindow2::of(UserOfferAd&, bool)
{
    notBuiltYet("OfferAdWindow2.of");
}

}

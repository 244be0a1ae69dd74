#include "gui/windows/offers/offerAdWindow/OfferAdWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferAdWindow::of(UserOfferAd&, bool)
{
    notBuiltYet("OfferAdWindow.of");
}

}

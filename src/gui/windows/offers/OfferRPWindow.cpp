#include "gui/windows/offers/OfferRPWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferRPWindow::of(UserOfferRP&, OfferBuy)
{
    notBuiltYet("OfferRPWindow.of");
}

}

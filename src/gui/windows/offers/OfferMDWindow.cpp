#include "gui/windows/offers/OfferMDWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferMDWindow::of(UserOfferMD&, OfferBuy)
{
    notBuiltYet("OfferMDWindow.of");
}

}

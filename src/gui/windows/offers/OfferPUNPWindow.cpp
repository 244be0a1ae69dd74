#include "gui/windows/offers/OfferPUNPWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferPUNPWindow::of(UserOfferPUNP&, OfferBuy)
{
    notBuiltYet("OfferPUNPWindow.of");
}

}

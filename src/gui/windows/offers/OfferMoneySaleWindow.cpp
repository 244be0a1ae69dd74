#include "gui/windows/offers/OfferMoneySaleWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferMoneySaleWindow::of(UserOfferMoneySale&, OfferBuy)
{
    notBuiltYet("OfferMoneySaleWindow.of");
}

}

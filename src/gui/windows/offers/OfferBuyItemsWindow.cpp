#include "gui/windows/offers/OfferBuyItemsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferBuyItemsWindow::of(UserOfferMoneySale&, OfferBuy)
{
    notBuiltYet("OfferBuyItemsWindow.of");
}

}

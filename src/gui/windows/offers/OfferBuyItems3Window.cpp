#include "gui/windows/offers/OfferBuyItems3Window.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferBuyItems3Window::of(UserOfferSaleNP&, OfferBuy)
{
    notBuiltYet("OfferBuyItems3Window.of");
}

}

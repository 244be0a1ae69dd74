#include "gui/windows/offers/OfferMoneySale3Window.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferMoneySale3Window::of(UserOfferSaleNP&, OfferBuy)
{
    notBuiltYet("OfferMoneySale3Window.of");
}

}

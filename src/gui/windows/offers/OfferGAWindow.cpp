#include "gui/windows/offers/OfferGAWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferGAWindow::of(UserOfferGA&, OfferBuy)
{
    notBuiltYet("OfferGAWindow.of");
}

}

#include "gui/windows/offers/OfferHWWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferHWWindow::of(UserOfferHW&, OfferBuy)
{
    notBuiltYet("OfferHWWindow.of");
}

}

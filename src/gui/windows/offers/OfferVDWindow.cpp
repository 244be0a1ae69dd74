#include "gui/windows/offers/OfferVDWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferVDWindow::of(UserOfferVD&, OfferBuy)
{
    notBuiltYet("OfferVDWindow.of");
}

}

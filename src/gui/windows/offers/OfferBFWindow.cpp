#include "gui/windows/offers/OfferBFWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferBFWindow::of(UserOfferBF&, OfferBuy)
{
    notBuiltYet("OfferBFWindow.of");
}

}

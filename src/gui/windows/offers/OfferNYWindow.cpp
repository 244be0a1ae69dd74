#include "gui/windows/offers/OfferNYWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferNYWindow::of(UserOfferNY&, OfferBuy)
{
    notBuiltYet("OfferNYWindow.of");
}

}

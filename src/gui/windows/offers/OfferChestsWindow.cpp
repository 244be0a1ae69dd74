#include "gui/windows/offers/OfferChestsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferChestsWindow::of(UserOfferChests&, OnOpen, bool)
{
    notBuiltYet("OfferChestsWindow.of");
}

void OfferChestsWindow::updateButtons()
{
    notBuiltYet("OfferChestsWindow.updateButtons");
}

}

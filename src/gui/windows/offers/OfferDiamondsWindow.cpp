#include "gui/windows/offers/OfferDiamondsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferDiamondsWindow::of(UserOfferDiamonds&, OnGetReward, bool, bool)
{
    notBuiltYet("OfferDiamondsWindow.of");
}

}

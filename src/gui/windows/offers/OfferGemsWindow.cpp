#include "gui/windows/offers/OfferGemsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferGemsWindow::of(UserOfferGems&, OnGetReward, bool, bool)
{
    notBuiltYet("OfferGemsWindow.of");
}

}

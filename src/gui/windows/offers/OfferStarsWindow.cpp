#include "gui/windows/offers/OfferStarsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferStarsWindow::of(UserOfferStars&, OnGetReward, bool, bool)
{
    notBuiltYet("OfferStarsWindow.of");
}

}

#include "gui/windows/offers/OfferWinLevelsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferWinLevelsWindow::of(UserOfferWinLevels&, OnGetReward, bool, bool)
{
    notBuiltYet("OfferWinLevelsWindow.of");
}

}

#include "gui/windows/offers/OfferDiggerWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferDiggerWindow::of(UserOfferDigger&, OnGetReward, bool, bool)
{
    notBuiltYet("OfferDiggerWindow.of");
}

}

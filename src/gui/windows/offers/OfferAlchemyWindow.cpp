#include "gui/windows/offers/OfferAlchemyWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferAlchemyWindow::of(UserOfferAlchemy&, OnGetReward, bool, bool)
{
    notBuiltYet("OfferAlchemyWindow.of");
}

}

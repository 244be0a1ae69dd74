#include "gui/windows/offers/OfferNoAdWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferNoAdWindow::of(UserOffer&, Callback<> onClose)
{
    notBuiltYet("OfferNoAdWindow.of", std::move(onClose));
}

}

#include "gui/windows/offers/OfferLevelsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferLevelsWindow::of(UserOfferLevels&, Callback<>, bool)
{
    notBuiltYet("OfferLevelsWindow.of");
}

}

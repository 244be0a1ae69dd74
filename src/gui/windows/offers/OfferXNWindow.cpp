#include "gui/windows/offers/OfferXNWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferXNWindow::of(UserOfferXN&, Callback<>, bool)
{
    notBuiltYet("OfferXNWindow.of");
}

}

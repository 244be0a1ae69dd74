#include "gui/windows/offers/gameOffers/GameOfferWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void GameOfferWindow::of(UserGameOffer&, bool)
{
    notBuiltYet("GameOfferWindow.of");
}

}

/*
 * Fills in the fixed layout of a gems screen; the pack and the character's animation come from the
 * offer.
 */
#include "gui/windows/offers/OfferBFWindow.h"

#include "userData/offers/onStart/UserOfferBF.h"

namespace quenbrook {

void OfferBFWindow::of(UserOfferBF& offer, OfferBuy buy)
{
    make<OfferBFWindow>(offer, buy)->show(buy.inQueue, 0);
}

// At a content width of 1600 the character stands at 800 / 2 - 100 = 300, and narrower screens
// keep it there.
OfferBFWindow::OfferBFWindow(UserOfferBF& offer, OfferBuy buy)
    : OfferGemsScreen(offer, offer.getPack(),
                      {.symbol = "offer_bf_content",
                       .character = {.name = offer.getPersAnim(), .scale = 1.8},
                       .tagScale = 0.8,
                       .persShift = -100,
                       .persLeast = 300,
                       .button = {200, 400},
                       .tag = {400, -300}},
                      2, std::move(buy))
{
}

}

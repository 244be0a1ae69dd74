/*
 * Sets up a bundle screen with the bank item and character animation that the offer supplies, and
 * fixed art and timing.
 */
#include "gui/windows/offers/OfferGAWindow.h"

#include "userData/bank/UserBankItem.h"
#include "userData/offers/onStart/UserOfferGA.h"

namespace quenbrook {

void OfferGAWindow::of(UserOfferGA& offer, OfferBuy buy)
{
    // The window gets a copy of buy, as inQueue is still read from it here.
    make<OfferGAWindow>(offer, buy)->show(buy.inQueue, 0);
}

OfferGAWindow::OfferGAWindow(UserOfferGA& offer, OfferBuy buy)
    : OfferBundleScreen(offer, *offer.getBankItem(), offer.getPersAnim(),
                        {.symbol = "offer_ga_content",
                         .ribbon = {.name = "universal_offer_up", .slot = "text-offer"},
                         .persShift = -100,
                         .chestDelay = 0.2},
                        std::move(buy))
{
}

}

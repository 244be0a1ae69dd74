/*
 * Sets up a bundle screen with a fixed character and ribbon, and the offer's bank item.
 */
#include "gui/windows/offers/OfferHWWindow.h"

#include "userData/bank/UserBankItem.h"
#include "userData/offers/onStart/UserOfferHW.h"

namespace quenbrook {

void OfferHWWindow::of(UserOfferHW& offer, OfferBuy buy)
{
    // buy is copied into the window, since inQueue is read from it afterwards.
    make<OfferHWWindow>(offer, buy)->show(buy.inQueue, 0, false);
}

OfferHWWindow::OfferHWWindow(UserOfferHW& offer, OfferBuy buy)
    : OfferBundleScreen(offer, *offer.getBankItem(), "offer_hell_witch",
                        {.symbol = "offer_halloween_content",
                         .ribbon = {.name = "offer_hell_pumpkin", .slot = "Hellowin-offer"},
                         .persShift = 0,
                         .chestDelay = 0.3},
                        std::move(buy))
{
}

void OfferHWWindow::showCharacter()
{
    // Brings the character on by calling showPers directly, in place of the base's own
    // showCharacter.
    showPers();
}

}

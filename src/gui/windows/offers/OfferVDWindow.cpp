/*
 * Opens the window of one offer and hands its pack, fixed layout and purchase data to
 * OfferGemsScreen, which does the rest.
 */
#include "gui/windows/offers/OfferVDWindow.h"

#include "userData/offers/onStart/UserOfferOff.h"

namespace quenbrook {

void OfferVDWindow::of(UserOfferVD& offer, OfferBuy buy)
{
    // buy is copied into the window, not moved, because its inQueue is still read for show().
    make<OfferVDWindow>(offer, buy)->show(buy.inQueue, 0);
}

OfferVDWindow::OfferVDWindow(UserOfferVD& offer, OfferBuy buy)
    : OfferGemsScreen(offer, offer.getPack(),
                      {.symbol = "offer_vd_content",
                       .ribbon = {.name = "offer_cupid_heart", .slot = "offer", .scale = 2.5},
                       .character = {.name = offer.getPersAnim(), .scale = 1.5},
                       .tagScale = 0.6,
                       .persLeast = 450,
                       .persMost = 450,
                       .tag = {380, -280}},
                      2, std::move(buy))
{
}

}

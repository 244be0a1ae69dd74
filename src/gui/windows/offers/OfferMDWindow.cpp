/*
 * Sets up a gems screen with the offer's pack and character animation, and fixed positions for the
 * ribbon, character and tag.
 */
#include "gui/windows/offers/OfferMDWindow.h"

#include "userData/offers/onStart/UserOfferOff.h"

namespace quenbrook {

void OfferMDWindow::of(UserOfferMD& offer, OfferBuy buy)
{
    // A copy of buy goes into the window, which leaves inQueue readable for show.
    make<OfferMDWindow>(offer, buy)->show(buy.inQueue, 0);
}

OfferMDWindow::OfferMDWindow(UserOfferMD& offer, OfferBuy buy)
    : OfferGemsScreen(offer, offer.getPack(),
                      {.symbol = "offer_md_content",
                       .ribbon = {.name = "mart_tape", .slot = "text"},
                       .character = {.name = offer.getPersAnim(), .scale = 1.5},
                       .tagScale = 0.6,
                       .persShift = -150,
                       .persLeast = 200,
                       .tag = {300, -190}},
                      1.5, std::move(buy))
{
}

}

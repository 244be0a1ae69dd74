/*
 * Builds the New Year offer from the layout values in its constructor and brings its bag in. `of`
 * makes the window, starts loading the bag's picture and shows the window once that loading has
 * settled. `showCentre` then lets the bag fly to its place, and the price follows when it has
 * landed.
 */
#include "gui/windows/offers/OfferNYWindow.h"

#include "gui/components/ClipLoader.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Play.h"
#include "userData/offers/onStart/UserOfferOff.h"

namespace quenbrook {

void OfferNYWindow::of(UserOfferNY& offer, OfferBuy buy)
{
    auto window = make<OfferNYWindow>(offer, buy);
    // A second tap opens no second one. Whoever waits for the others must leave the place free.
    if (!buy.inQueue)
        window->takePlace();
    // Without an owner, since nobody else holds the window yet. If its offer ends meanwhile, it shows no
    // more.
    window->loadBag()->whenSettled().then(
        Callback([window, inQueue = buy.inQueue] { window->show(inQueue, 0); }));
}

OfferNYWindow::OfferNYWindow(UserOfferNY& offer, OfferBuy buy)
    : OfferBonusScreen(offer, offer.getPack(),
                       {.symbol = "offer_ny_content",
                        .ribbon = {.name = "offer_ny_up", .slot = "ny-offer", .scale = 2.5},
                        .character = {.name = offer.getPersAnim(), .scale = 2.5, .isMirrored = true},
                        .tagScale = 0.8,
                        .persShift = -100,
                        .persLeast = 300,
                        .centre = {0, -150},
                        .amount = {330, 280},
                        .button = {360, 600},
                        .tag = {750, 20}},
                       std::move(buy))
{
}

Ref<ClipLoader> OfferNYWindow::loadBag()
{
    return centre->addChild(ClipLoader::of(offer->folder() + "bag.png", 3));
}

double OfferNYWindow::persLowered() const
{
    // A 1920 by 1080 area has the shape 1.78 and gives 230; 2400 by 1080 has 2.22 and gives 200.
    const Point area = contentArea();
    const double shape = area.x / area.y;
    return shape > 1.3 && shape < 1.9 ? 230 : 200;
}

void OfferNYWindow::showCentre()
{
    // The place is read before the tween moves it, since it is where the flight ends. A centre 300
    // wide at x 500 starts at x 200, at double size.
    const double x = centre->x(), y = centre->y();
    play(this, tween(*centre, 0.5)
                   .x(x - centre->width() / 2, x)
                   .y(y - centre->height(), y)
                   .scale(2, 1)
                   .alpha(0, 1)
                   .ease(backOut()))
        .then(Callback(this, [this] { showPrice(); }));
}

}

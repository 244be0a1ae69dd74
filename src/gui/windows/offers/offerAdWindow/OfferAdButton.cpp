/*
 * Offers an advert and passes its outcome to the owner's callback. draw() builds the button anew
 * and remembers whether an advert was available, and isOutdated() compares that with the present
 * state. The button does not watch for changes itself: the owner asks isOutdated() from time to
 * time and calls draw() when it says so.
 */
#include "gui/windows/offers/offerAdWindow/OfferAdButton.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/offers/UserOfferAd.h"

namespace quenbrook {

OfferAdButton::OfferAdButton(UserOfferAd& offer, Callback<bool> onWatched)
    : offer(&offer), onWatched(std::move(onWatched))
{
}

OfferAdButton::~OfferAdButton() = default;

void OfferAdButton::onMade()
{
    Clip::onMade();
    draw();
}

void OfferAdButton::draw()
{
    constexpr double WIDTH = 230;
    // draw() runs again and again, so the former button goes before a new one is added.
    if (button)
        button->removeFromParent(true);
    // Kept for isOutdated(), and used below so that the label and the lock agree.
    wasAvailable = isAvailable();
    auto watch = [this] {
        // The offer is not touched here; what a reward means is left to onWatched.
        Game::getUser()->getAds()->showAd(offer->getAdType(),
                                          Callback(this, [this](bool isRewarded) { onWatched(isRewarded); }));
    };
    button = addChild(CommonButton::text($(wasAvailable ? "watch" : "not_available"),
                                         CommonButtonType::ORANGE_SMALL, Callback(this, watch)));
    button->setIcon($clip("camera_icon"));
    button->setWidth(WIDTH);
    button->alignContentByWidth();
    button->moveTo({-button->width() / 2, -button->height() / 2});
    if (!wasAvailable)
        button->lock(Locked::GREY);
}

bool OfferAdButton::isAvailable() const
{
    return Game::getUser()->getAds()->isAdAvailable(offer->getAdType());
}

bool OfferAdButton::isOutdated() const
{
    // Off mobile builds this is false whatever happens to the adverts. On mobile, a button drawn
    // grey becomes outdated once an advert is available, and the other way round.
    return BUILD_MOBILE && isAvailable() != wasAvailable;
}

}

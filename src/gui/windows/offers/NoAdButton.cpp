/*
 * Shows an icon that opens the offer without adverts, and hides it whenever the user's data
 * changes and no such offer is left.
 */
#include "gui/windows/offers/NoAdButton.h"

#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/windows/offers/OfferNoAdWindow.h"
#include "otherutils/EventController.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/offers/UserOffer.h"
#include "userData/offers/UserOffers.h"

namespace quenbrook {

void NoAdButton::onMade()
{
    Clip::onMade();
    Ref<Clip> icon = addChild($clip("no_ad_icon"));
    icon->setScale(1.8);
    icon->setVisible(hasOffer());
    icon->setOnClickCallback(Callback(this, &NoAdButton::openOffer));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, [icon = icon.get()] { icon->setVisible(hasOffer()); }));
}

void NoAdButton::openOffer()
{
    // Looked up again at the click, since the offer may have gone since the icon was drawn.
    if (UserOffer* offer = getOffer())
        OfferNoAdWindow::of(*offer);
}

// Null both when there is no such offer and when it is not available now.
UserOffer* NoAdButton::getOffer()
{
    UserOffer* offer = Game::getUser()->getOffers()->getByType(UserOfferType::NO_AD);
    return offer && offer->isAvailable() ? offer : nullptr;
}

}

/*
 * Passes each update to the base offer first and then to the pack, whose presence makes the offer
 * complete, and builds the icon with its localized caption.
 */
#include "userData/offers/onStart/UserOfferBF.h"

#include "customDisplayObjects/ClipText.h"
#include "localization/Localization.h"

namespace quenbrook {

void UserOfferBF::update(const Value& offers)
{
    UserOffer::update(offers);
    pack.update(OfferFields(offers, getId()));
}

Ref<Clip> UserOfferBF::getIcon() const
{
    Ref<Clip> icon = OfferPack::icon("offer_icon_bf", "icon_black_friday", 1, 3);
    icon->need<ClipText>("text").setShrinkingText($("black_friday"));
    return icon;
}

}

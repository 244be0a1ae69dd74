/*
 * Refreshes the base offer, then takes the bank item under "pos" from the same data; the offer is
 * complete once that item has a buy drop.
 */
#include "userData/offers/onStart/UserOfferHW.h"

#include "userData/offers/onStart/OfferPack.h"

namespace quenbrook {

UserOfferHW::UserOfferHW(int id) : UserOfferOnStart(id) {}
UserOfferHW::~UserOfferHW() = default;

void UserOfferHW::update(const Value& offers)
{
    UserOfferOnStart::update(offers);
    OfferPack::take(OfferFields(offers, getId()), "pos", bankItem);
}

bool UserOfferHW::isComplete() const
{
    return bankItem && bankItem->getBuyDrop();
}

Ref<Clip> UserOfferHW::getIcon() const
{
    return OfferPack::icon("offer_icon_rp", "icon_offer_hell", 0.8, 5);
}

}

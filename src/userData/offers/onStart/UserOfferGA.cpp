/*
 * Keeps the bank item that an update brings beside a static record looked up once, at
 * construction. The record may be missing, and then the offer has no animation and falls back to
 * the plain icon.
 */
#include "userData/offers/onStart/UserOfferGA.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/gameOffers/GameOffers.h"
#include "userData/offers/onStart/OfferPack.h"

namespace quenbrook {

UserOfferGA::UserOfferGA(int id)
    : UserOfferOnStart(id), staticData(Game::getStaticData()->getGameOffers()->getGAOfferById(id))
{
}

UserOfferGA::~UserOfferGA() = default;

void UserOfferGA::update(const Value& offers)
{
    UserOfferOnStart::update(offers);
    OfferPack::take(OfferFields(offers, getId()), "pos", bankItem);
}

bool UserOfferGA::isComplete() const
{
    return bankItem && bankItem->getBuyDrop();
}

std::string UserOfferGA::getPersAnim() const
{
    return staticData ? staticData->getPersAnim() : "";
}

Ref<Clip> UserOfferGA::getIcon() const
{
    const std::string name = staticData ? staticData->getIcon() : GAOffer::PLAIN_ICON;
    // A record may itself name the plain icon, so the name is compared, not the record's presence.
    // That name goes with 0.9 and 2, others with 1 and 0.
    const bool isPlain = name == GAOffer::PLAIN_ICON;
    Ref<Clip> icon = OfferPack::icon("offer_icon_m", name, isPlain ? 0.9 : 1, isPlain ? 2 : 0);
    icon->need<ClipText>("text.text").setShrinkingText($("offer"));
    return icon;
}

}

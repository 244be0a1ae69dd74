/*
 * Manages a fixed row of chests, each with its own opening time, price and advert count. The offer
 * hands every reply on to all of them, and each picks out the fields with its number.
 */
#include "userData/offers/UserOfferChests.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"

namespace quenbrook {

UserOfferChests::UserOfferChests(int id) : UserOffer(id)
{
    // Made in order of their numbers, because getChestById() takes chest 1 from index 0 and chest
    // 3 from index 2.
    for (int chest = 1; chest <= CHESTS; ++chest)
        chests.push_back(make<UserOfferOneChest>(chest));
}

UserOfferChests::~UserOfferChests() = default;

void UserOfferChests::update(const Value& offers)
{
    UserOffer::update(offers);
    for (const Ref<UserOfferOneChest>& chest : chests)
        chest->update(OfferFields(offers, getId()));
}

UserOfferOneChest* UserOfferChests::getChestById(int id) const
{
    return id >= 1 && id <= CHESTS ? chests[id - 1].get() : nullptr;
}

int UserOfferChests::getFreeTimeLeft() const
{
    return chests.front()->getTimeLeft();
}

void UserOfferOneChest::update(const OfferFields& fields)
{
    // The key has both numbers: chest 2 of offer 7 reads "otm:2:7".
    if (fields.has("otm", id))
        openTime = fields.at("otm", id).toUint();
    if (fields.has("oits", id))
        openItemCount = Items::parseOne(fields.at("oits", id));
    if (fields.has("adverts", id))
        adverts = fields.at("adverts", id).toInt();
}

int UserOfferOneChest::getTimeLeft() const
{
    return GameTimer::secondsUntil(openTime);
}

bool UserOfferOneChest::isAdvartAvailable() const
{
    // More than 0 rules out both a used-up count and the -1 from before the first reply. An
    // opening time already reached leaves nothing to shorten.
    return adverts > 0 && getTimeLeft() > 0 && Game::getUser()->getAds()->isAdAvailable(UserAdType::AD_CHEST);
}

}

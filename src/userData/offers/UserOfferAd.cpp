/*
 * Tracks a row of prizes for watched adverts. The static data gives the number of steps, while
 * replies bring the prizes and the current step. Whether the offer shows in the column depends on
 * an advert of its type being available, and updateAd() asks for one again and then announces the
 * change.
 */
#include "userData/offers/UserOfferAd.h"

#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "staticData/StaticData.h"
#include "staticData/gameOffers/GameOffers.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"

namespace quenbrook {

namespace {

constexpr int NEW_ID = 401;

}

// isKnown(id) has to hold first: getMax() uses staticData without a check, and update() and
// getTimeLeft() both call it.
UserOfferAd::UserOfferAd(int id)
    : UserOffer(id), staticData(Game::getStaticData()->getGameOffers()->getADOfferById(id))
{
}

UserOfferAd::~UserOfferAd() = default;

bool UserOfferAd::isKnown(int id)
{
    return Game::getStaticData()->getGameOffers()->getADOfferById(id) != nullptr;
}

void UserOfferAd::update(const Value& offers)
{
    UserOffer::update(offers);
    const OfferFields fields(offers, getId());
    // Steps are part of the key, so step 2 of offer 9 is read from "rwrd:2:9". A step that the
    // reply leaves out keeps its earlier prize.
    for (int step = 1; step <= getMax(); ++step)
        if (fields.has("rwrd", step))
            prizes[step] = Items::parseOne(fields.at("rwrd", step));
    if (ItemCounts last; fields.has("rwrd_all")) {
        fields.take("rwrd_all", last);
        // The field holds a list, of which only the first entry counts. An empty list takes the
        // last prize away.
        lastPrize = last.empty() ? Ref<ItemCount>() : last.front();
    }
    fields.take("rwrd_num", curStep);
}

bool UserOfferAd::isNewOffer() const
{
    return getId() == NEW_ID;
}

const UserAdType& UserOfferAd::getAdType() const
{
    return isNewOffer() ? UserAdType::AD_OFFER2 : UserAdType::AD_OFFER;
}

int UserOfferAd::getMax() const
{
    return staticData->getMaxDays();
}

ItemCount* UserOfferAd::getItemByStep(int step) const
{
    auto found = prizes.find(step);
    return found == prizes.end() ? nullptr : found->second.get();
}

int UserOfferAd::getTimeLeft() const
{
    // Being past the last step ends the offer before its time: with 5 steps, a current step of 6
    // leaves 0 seconds.
    return curStep > getMax() ? 0 : UserOffer::getTimeLeft();
}

bool UserOfferAd::needToShowInPanel() const
{
    return Game::getUser()->getAds()->isAdAvailable(getAdType());
}

Ref<Clip> UserOfferAd::getIcon() const
{
    return $clip("offer_icon_ad");
}

void UserOfferAd::updateAd()
{
    Game::getUser()->getAds()->forceUpdateAd(getAdType()).always(Callback(this, [] {
        Game::getInstance()->dispatchEventWith(UserDataEvent::UPDATE_OFFERS);
    }));
}

}

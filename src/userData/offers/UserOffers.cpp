#include "userData/offers/UserOffers.h"

#include "controllers/OffersController.h"
#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "otherutils/EventController.h"
#include "staticData/gameOffers/WFOffer.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/offers/UserOfferAd.h"
#include "userData/offers/UserOfferAdventure.h"
#include "userData/offers/UserOfferDailyQuest.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOfferWF.h"
#include "userData/quests/UserAdventures.h"

#include <algorithm>
#include <map>

namespace quenbrook {

namespace {

constexpr int DAILY_QUEST_PLACEHOLDER = -101;
constexpr int CHESTS_PLACEHOLDER = -1;
constexpr std::string_view PRESENCE = "id:";

}

void UserOffers::updateStartLevels(const Value& records)
{
    std::map<UserOfferType*, int> lowest;
    for (const Value& record : records.values()) {
        UserOfferType* type = UserOfferType::getByType(record["type"].toText());
        const int level = record["slevel"].toInt();
        if (type && level > 0)
            lowest[type] = lowest.contains(type) ? std::min(lowest[type], level) : level;
    }
    for (const auto& [type, level] : lowest)
        type->setStartLevel(level);
}

void UserOffers::onMade()
{
    EventController::addEventListener(Game::getInstance(), UserDataEvent::QUESTS_UPDATED, Callback(this, [this] {
                                          if (auto* daily = get<UserOfferDailyQuest>(UserOfferType::DAILY_QUEST))
                                              daily->resetCanCanAnyPrize();
                                      }));
}

// Replies

void UserOffers::update(const Value& offers)
{
    for (const std::string& key : offers.keys())
        if (key.starts_with(PRESENCE))
            updateOne(Value(key.substr(PRESENCE.size())).toInt(), offers);
    addPlaceholder(UserOfferType::DAILY_QUEST, DAILY_QUEST_PLACEHOLDER);
    addPlaceholder(UserOfferType::CHESTS, CHESTS_PLACEHOLDER);
    addAdventure();
}

void UserOffers::updateOne(int id, const Value& offers)
{
    Ref<UserOffer> offer(getById(id));
    if (!OfferFields(offers, id)["id"].isSet()) {
        if (!offer)
            return;
        offer->setRemoved();
        removeOffer(*offer);
        return tell(offer);
    }
    if (offer) {
        offer->setId(id);
        offer->update(offers);
    } else {
        offer = create(id, offers);
        if (!offer)
            return;
        if (offer->isAvailable())
            all.push_back(offer);
    }
    if (offer->isRemoved())
        removeOffer(*offer);
    tell(offer);
}

Ref<UserOffer> UserOffers::create(int id, const Value& offers)
{
    const UserOfferType* type = UserOfferType::getByType(OfferFields(offers, id)["type"].toText());
    Ref<UserOffer> offer = type ? type->create(id) : Ref<UserOffer>();
    if (offer)
        offer->update(offers);
    return offer;
}

void UserOffers::addPlaceholder(const char* type, int id)
{
    if (getByType(type) || UserOfferType::getByType(type)->getStartLevel() <= Game::getUser()->getLevel())
        return;
    const std::string number = std::to_string(id);
    all.push_back(create(id, Value::record({{"id:" + number, 1}, {"type:" + number, type}})));
    tell(all.back());
}

void UserOffers::addAdventure()
{
    if (getByType(UserOfferType::USER_OFFER_ADVENTURE))
        return;
    const std::vector<Ref<UserAdventure>> adventures =
        Game::getUser()->getAdventures()->getActiveTimeAdventures();
    if (adventures.empty())
        return;
    all.push_back(make<UserOfferAdventure>(*adventures.front()));
    tell(all.back());
}

void UserOffers::removeOffer(const UserOffer& offer)
{
    std::erase_if(all, [&](const auto& other) { return other.get() == &offer; });
}

void UserOffers::tell(const Ref<UserOffer>& offer) const
{
    Game::getInstance()->dispatchEventWith(UserDataEvent::UPDATE_OFFERS, offer);
}

// Look-ups

UserOffer* UserOffers::getById(int id) const
{
    auto found = std::ranges::find_if(
        all, [id](const auto& offer) { return std::abs(offer->getId()) == std::abs(id) && offer->getId() != 0; });
    return found == all.end() ? nullptr : found->get();
}

UserOffers::List UserOffers::getAllActive() const
{
    List active;
    std::ranges::copy_if(all, std::back_inserter(active), [](const auto& offer) {
        return offer->isAvailable() && offer->isComplete() && offer->needToShowInPanel();
    });
    std::ranges::stable_sort(active, {}, [](const auto& offer) { return offer->getType()->getOrder(); });
    return active;
}

UserOffer* UserOffers::getByType(std::string_view type) const
{
    auto found = std::ranges::find_if(all, [type](const auto& offer) { return offer->isOfType(type); });
    return found == all.end() ? nullptr : found->get();
}

UserOfferLevels* UserOffers::getOfferByMap(const Map& map) const
{
    for (const Ref<UserOffer>& offer : all)
        if (auto* levels = dynamic_cast<UserOfferLevels*>(offer.get());
            levels && levels->getUserMap() && levels->getUserMap()->getMap() == &map)
            return levels;
    return nullptr;
}

bool UserOffers::isFortuneEnabled() const
{
    const auto* wheel = get<UserOfferWF>(UserOfferType::FORTUNE_WHEEL);
    return wheel && Game::getUser()->getLevel() >= wheel->getStaticData().getStartLevel();
}

// News from elsewhere

void UserOffers::updateAdOffer()
{
    auto* adverts = get<UserOfferAd>(UserOfferType::AD);
    if (adverts && adverts->isAvailable() && !adverts->needToShowInPanel())
        adverts->updateAd();
}

void UserOffers::onCollectionCharge()
{
    UserOffer* offer = getByType(UserOfferType::GAME_OFFERS);
    if (offer && offer->canGetReward())
        Game::getOffersController()->onIconClick(*offer);
}

}

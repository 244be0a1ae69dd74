/*
 * Joins the static description of a game offer with what the player owns to tell how far he has
 * come. Nearly everything is worked out anew from the user's items, maps and quests, so this class
 * has no progress of its own to keep up to date. Item counts feed getProgress(), and its 100
 * percent is what makes the reward ready and stops the clock.
 */
#include "userData/offers/UserGameOffer.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/gameOffers/GameOffers.h"
#include "staticData/maps/Map.h"
#include "staticData/quests/Quests.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

namespace quenbrook {

// isKnown(id) has to hold before this runs, as the map is read from gameOffer without a check. The
// initializers also rely on gameOffer being declared before userMap.
UserGameOffer::UserGameOffer(int id)
    : UserOffer(id),
      gameOffer(Game::getStaticData()->getGameOffers()->getGameOfferById(id)),
      userMap(Game::getUser()->getMaps()->getById(gameOffer->getMap()->getId()))
{
}

UserGameOffer::~UserGameOffer() = default;

bool UserGameOffer::isKnown(int id)
{
    const GameOffer* known = Game::getStaticData()->getGameOffers()->getGameOfferById(id);
    if (known && known->getMap())
        return true;
    log("Error : unknown game offer", id);
    return false;
}

bool UserGameOffer::canGoToMap() const
{
    // An offer without a key item has nothing to unlock, so the player may go at once.
    const Item* key = gameOffer->getOpenMapItem();
    return !key || userMap->isEnabled() || Game::getUser()->getItems()->getCount(key) > 0;
}

bool UserGameOffer::isRelicGot() const
{
    const Item* relic = gameOffer->getRelic();
    return relic && Game::getUser()->getItems()->getCount(relic) > 0;
}

int UserGameOffer::getCurrentItemCount(const Item& item) const
{
    // With the place reachable or the relic won, a needed item counts in full even if the player
    // has none left. Otherwise a surplus is cut: 8 owned of 5 needed counts as 5, so it can't make
    // up for another item that is short.
    const int needed = gameOffer->getNeedItemCount(item);
    // These went into the key.
    if ((canGoToMap() || isRelicGot()) && (gameOffer->isNeedItem(item) || gameOffer->isOtherNeedItem(item)))
        return needed;
    return std::min(needed, Game::getUser()->getItems()->getCount(&item));
}

int UserGameOffer::getProgress() const
{
    int have = 0, total = 0;
    for (const Ref<ItemCount>& needed : gameOffer->getAllNeedItems()) {
        have += getCurrentItemCount(*needed->getItem());
        total += needed->getCount();
    }
    // The division rounds down, so 199 of 200 gives 99 and canGetReward() doesn't see 100 too
    // early. With nothing needed it stays 0, which also avoids dividing by zero.
    return total > 0 ? have * 100 / total : 0;
}

int UserGameOffer::getProgressByQuests() const
{
    const QuestGroup* group = gameOffer->getQuestGroup();
    if (!group)
        return 0;
    const std::vector<Ref<Quest>> quests = Game::getStaticData()->getQuests()->getAllQuestsByGroup(*group);
    const auto isFinished = [](const auto& quest) { return Game::getUser()->getQuests()->isQuestFinished(*quest); };
    // Rounds down as well: 2 finished quests of 3 give 66. An empty group must be caught first,
    // since its size is the divisor.
    return quests.empty() ? 0 : static_cast<int>(std::ranges::count_if(quests, isFinished) * 100 / quests.size());
}

// Texts and pictures

std::string UserGameOffer::getDescription2() const
{
    return $("offer_desc2_" + std::to_string(getId()));
}

std::string UserGameOffer::getDescription3() const
{
    return $("offer_desc3_" + std::to_string(getId()));
}

Ref<Clip> UserGameOffer::getImage() const
{
    return ClipLoader::of("img/offers/gameoffer_img_" + std::to_string(getId()) + ".png", 1.93);
}

Ref<Clip> UserGameOffer::getIcon() const
{
    const std::string picture = "img/offers/gameoffer_icon_" + std::to_string(getId()) + ".png";
    Ref<Clip> icon = $clip("offer_icon_qa");
    icon->need<Clip>("icon").addChild(ClipLoader::ofNeedSize(picture, 128, 128, 0.55));
    return icon;
}

}

#pragma once

#include "gui/windows/offers/OfferPrizeWindow.h"
#include "platform/base/Callback.h"
#include "staticData/items/ItemCount.h"
#include "userData/offers/UserOfferWindowAnim.h"

#include <vector>

namespace quenbrook {

class GameStats;
class OfferChestsWindow;
class UserMap;
class UserMonster;
class UserOfferChests;
struct OfferBuy;

// Decides when offers open by themselves, which window shows one, and what a claim or a purchase there does.
class OffersController : public Disposable {
public:
    // Seconds without a window on the map, and losses on one place, after which a sale opens.
    static constexpr int OPEN_TIMER = 120;
    static constexpr int NEED_LOSE_COUNT = 3;

    // Once a second from now on.
    static void startTimer();
    // Offers wait until the player rests.
    static void resetIdleTime();
    // After several losses in a row it opens an offer and answers true. Fights count as one place.
    static bool onLose(UserMap* lastUserMap, Callback<> onClose = {});
    // One of those for who rests.
    static void onStart();

    // One that belongs to the start, or any.
    void checkOnStart();
    // Opens what begins with this level of the player.
    void showOfferOnLevel(int level);
    // Opens what belongs to the return from a level; the map is none before the first one.
    void onToArea(UserMap* lastUserMap, bool wasWin);

    // Opens the offer's window. `needAnim` shows what a level has just brought.
    void onIconClick(UserOffer& offer, bool inQueue = false, bool needAnim = false);

    // Which offers show before a level, or without `toEnter` when its moves are over. Windows show the first.
    using LevelOffers = std::vector<Ref<UserOfferWindowAnim>>;
    LevelOffers getActiveWindowAnimOffers(UserMap* userMap, UserMonster* userMonster, const GameStats* stats,
                                          bool toEnter) const;

private:
    static void onTick();
    static bool openIdleWindow(bool inQueue, const Callback<>& onClose = {});

    static OfferBuy packBuy(bool inQueue, const Callback<>& onClose = {});
    // The windows, by kind. Each answers whether it was one of its own.
    bool openSale(UserOffer& offer, const OfferBuy& buy);
    bool openPackSale(UserOffer& offer, const OfferBuy& buy);
    bool openPrize(UserOffer& offer, bool inQueue, bool needAnim);
    bool openLevels(UserOffer& offer, bool inQueue);
    bool openCollected(UserOffer& offer, bool inQueue);

    // What they ask for
    using OnItems = Callback<const ItemCounts&>;
    static void claim(UserOffer& offer, OfferPrizeWindow& window);
    static void openChest(UserOfferChests& offer, OfferChestsWindow& window, int chestId,
                          const OnItems& onItems, const Callback<>& onRefused);
    static void claimSingleChest(UserOffer& offer, const OnItems& onItems, const Callback<>& onRefused);
};

}

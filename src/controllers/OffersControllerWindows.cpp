#include "controllers/BankController.h"
#include "controllers/OffersController.h"
#include "core/Game.h"
#include "core/GameLoad.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/GameChecks.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/billing/MobileInAppProducts.h"
#include "gui/windows/adventure/AdventuresWindow.h"
#include "gui/windows/offers/OfferAlchemyWindow.h"
#include "gui/windows/offers/OfferBFWindow.h"
#include "gui/windows/offers/OfferBuyItems3Window.h"
#include "gui/windows/offers/OfferBuyItemsWindow.h"
#include "gui/windows/offers/OfferChestPrizeWindow.h"
#include "gui/windows/offers/OfferChestsWindow.h"
#include "gui/windows/offers/OfferDiamondsWindow.h"
#include "gui/windows/offers/OfferDiggerWindow.h"
#include "gui/windows/offers/OfferGAWindow.h"
#include "gui/windows/offers/OfferGemsWindow.h"
#include "gui/windows/offers/OfferHWWindow.h"
#include "gui/windows/offers/OfferLevelsWindow.h"
#include "gui/windows/offers/OfferMDWindow.h"
#include "gui/windows/offers/OfferMoneySale3Window.h"
#include "gui/windows/offers/OfferMoneySaleWindow.h"
#include "gui/windows/offers/OfferNYWindow.h"
#include "gui/windows/offers/OfferPUNPWindow.h"
#include "gui/windows/offers/OfferRPWindow.h"
#include "gui/windows/offers/OfferStarsWindow.h"
#include "gui/windows/offers/OfferVDWindow.h"
#include "gui/windows/offers/OfferWinLevelsWindow.h"
#include "gui/windows/offers/OfferXNWindow.h"
#include "gui/windows/offers/gameOffers/GameOfferWindow.h"
#include "gui/windows/offers/offerAdWindow/OfferAdWindow.h"
#include "gui/windows/offers/offerAdWindow/OfferAdWindow2.h"
#include "gui/windows/offers/offerDailyQuestWindow/OfferDailyQuestWindow2.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"
#include "staticData/maps/Map.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/bank/UserBankItem.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"
#include "userData/offers/UserGameOffer.h"
#include "userData/offers/UserOfferAd.h"
#include "userData/offers/UserOfferAdventure.h"
#include "userData/offers/UserOfferAlchemy.h"
#include "userData/offers/UserOfferChests.h"
#include "userData/offers/UserOfferDailyQuest.h"
#include "userData/offers/UserOfferDiamonds.h"
#include "userData/offers/UserOfferDigger.h"
#include "userData/offers/UserOfferGems.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOfferSales.h"
#include "userData/offers/UserOfferStars.h"
#include "userData/offers/UserOfferWinLevels.h"
#include "userData/offers/onStart/UserOfferBF.h"
#include "userData/offers/onStart/UserOfferGA.h"
#include "userData/offers/onStart/UserOfferHW.h"
#include "userData/offers/onStart/UserOfferOff.h"

namespace quenbrook {

namespace {

// Where the server put what it gave: under the window's name, or with everything else.
ItemCounts itemsWon(const Value& reply, const std::string& windowName)
{
    ItemCounts items = UserItems::getDroppedItemsForWindowFromServer(reply, windowName);
    return items.empty() ? UserItems::getDroppedItemsFromServer(reply) : items;
}

// Opens the window of `Window` if the offer is one of `Offer`.
template <typename Offer, typename Window, typename... Arguments>
bool openAs(UserOffer& offer, const Arguments&... arguments)
{
    auto* known = dynamic_cast<Offer*>(&offer);
    if (known)
        Window::of(*known, arguments...);
    return known != nullptr;
}

// The same for one that tells prices. If it opens by itself, it waits until the phone's store has told them.
template <typename Offer, typename Window>
bool openPriced(UserOffer& offer, const OfferBuy& buy)
{
    Ref<Offer> known(dynamic_cast<Offer*>(&offer));
    auto open = [known, buy] { Window::of(*known, buy); };
    if (known && buy.inQueue && BUILD_MOBILE && !Mobile::getInAppProducts()->inited())
        Mobile::getInstance()->once(MobileInAppProducts::EVENT_PRODUCTS_INITED, inThisLoad(open));
    else if (known)
        open();
    return known != nullptr;
}

// The same once the kind's own art is there.
template <typename Offer, typename Window>
bool openWithArt(UserOffer& offer, const OfferBuy& buy)
{
    Ref<Offer> known(dynamic_cast<Offer*>(&offer));
    // Even a turn later another finger may have opened something.
    if (known && known->getType()->isAssetsLoaded())
        return openPriced<Offer, Window>(offer, buy);
    if (known)
        known->getType()->loadAssets().then(
            inThisLoad([known, buy] { openPriced<Offer, Window>(*known, buy); }));
    return known != nullptr;
}

}

OfferBuy OffersController::packBuy(bool inQueue, const Callback<>& onClose)
{
    auto buy = [](CommonWindow& window, UserBankItem& pack) {
        Game::getBankController()->onBuy(pack);
        window.hide();
    };
    return {.onBuy = Callback(buy), .onClose = onClose, .inQueue = inQueue};
}

void OffersController::onIconClick(UserOffer& offer, bool inQueue, bool needAnim)
{
    if (!offer.isAvailableByLevel() || offer.isPlaceholder() || !offer.isComplete())
        return;
    openPrize(offer, inQueue, needAnim) || openSale(offer, packBuy(inQueue)) || openLevels(offer, inQueue) ||
        openCollected(offer, inQueue);
}

bool OffersController::openPrize(UserOffer& offer, bool inQueue, bool needAnim)
{
    const auto onClaim =
        Callback([offer = Ref(&offer)](OfferPrizeWindow& window) { claim(*offer, window); });
    return openAs<UserOfferAlchemy, OfferAlchemyWindow>(offer, onClaim, inQueue) ||
           openAs<UserOfferDigger, OfferDiggerWindow>(offer, onClaim, inQueue, needAnim) ||
           openAs<UserOfferStars, OfferStarsWindow>(offer, onClaim, inQueue) ||
           openAs<UserOfferWinLevels, OfferWinLevelsWindow>(offer, onClaim, inQueue) ||
           openAs<UserOfferGems, OfferGemsWindow>(offer, onClaim, inQueue) ||
           openAs<UserOfferDiamonds, OfferDiamondsWindow>(offer, onClaim, inQueue);
}

bool OffersController::openSale(UserOffer& offer, const OfferBuy& buy)
{
    const auto onBank = Callback([] { Game::getBankController()->showBank(); });
    if (auto* three = dynamic_cast<UserOfferSaleNP*>(&offer))
        return three->isMoneyOffer() ? openPriced<UserOfferSaleNP, OfferMoneySale3Window>(offer, buy)
                                     : openPriced<UserOfferSaleNP, OfferBuyItems3Window>(offer, buy);
    return openAs<UserOfferXN, OfferXNWindow>(offer, onBank, buy.inQueue) ||
           openPriced<UserOfferPUNP, OfferPUNPWindow>(offer, buy) ||
           openPriced<UserOfferRP, OfferRPWindow>(offer, buy) ||
           openPriced<UserOfferHW, OfferHWWindow>(offer, buy) ||
           openPriced<UserOfferGA, OfferGAWindow>(offer, buy) ||
           openPriced<UserOfferBF, OfferBFWindow>(offer, buy) ||
           openPriced<UserOfferVD, OfferVDWindow>(offer, buy) ||
           openWithArt<UserOfferNY, OfferNYWindow>(offer, buy) ||
           openWithArt<UserOfferMD, OfferMDWindow>(offer, buy) || openPackSale(offer, buy);
}

// By what the pack holds.
bool OffersController::openPackSale(UserOffer& offer, const OfferBuy& buy)
{
    auto* sale = dynamic_cast<UserOfferMoneySale*>(&offer);
    if (!sale)
        return false;
    return sale->getBankItem()->getBuyItem()
               ? openPriced<UserOfferMoneySale, OfferMoneySaleWindow>(offer, buy)
               : openPriced<UserOfferMoneySale, OfferBuyItemsWindow>(offer, buy);
}

bool OffersController::openLevels(UserOffer& offer, bool inQueue)
{
    auto* series = dynamic_cast<UserOfferLevels*>(&offer);
    if (!series)
        return false;
    if (series->canGetReward()) {
        auto onOpen = [series = Ref(series)](const OnItems& onItems, const Callback<>& onRefused) {
            claimSingleChest(*series, onItems, onRefused);
        };
        OfferChestPrizeWindow::of(series->getName(), Callback(onOpen), inQueue);
        return true;
    }
    OfferLevelsWindow::of(*series, inQueue);
    return true;
}

bool OffersController::openCollected(UserOffer& offer, bool inQueue)
{
    if (auto* adverts = dynamic_cast<UserOfferAd*>(&offer))
        return adverts->isNewOffer() ? openAs<UserOfferAd, OfferAdWindow2>(offer, inQueue)
                                     : openAs<UserOfferAd, OfferAdWindow>(offer, inQueue);
    if (auto* adventure = dynamic_cast<UserOfferAdventure*>(&offer)) {
        AdventuresWindow::of(&adventure->getUserAdventure());
        return true;
    }
    if (auto* chests = dynamic_cast<UserOfferChests*>(&offer)) {
        auto onOpen = [chests = Ref(chests)](OfferChestsWindow& window, int chestId, const OnItems& onItems,
                                             const Callback<>& onRefused) {
            openChest(*chests, window, chestId, onItems, onRefused);
        };
        OfferChestsWindow::of(*chests, Callback(onOpen), inQueue);
        return true;
    }
    auto* collected = dynamic_cast<UserGameOffer*>(&offer);
    if (collected && collected->canGetReward()) {
        auto onOpen = [collected = Ref(collected)](const OnItems& onItems, const Callback<>& onRefused) {
            claimSingleChest(*collected, onItems, onRefused);
        };
        OfferChestPrizeWindow::ofMap(collected->getName(), *collected->getUserMap().getMap(), Callback(onOpen),
                                     true);
        return true;
    }
    return openAs<UserGameOffer, GameOfferWindow>(offer, inQueue) ||
           openAs<UserOfferDailyQuest, OfferDailyQuestWindow2>(offer, inQueue);
}

// Claims

void OffersController::claim(UserOffer& offer, OfferPrizeWindow& window)
{
    Queries::getOfferQuestDayReward(offer.getId(), "", window.getWindowNameForReward(),
                                    Callback(&window, [&window](const Value& reply) {
                                        if (reply["error"].isSet())
                                            window.onRefused();
                                        else
                                            window.celebrate();
                                    }));
}

void OffersController::openChest(UserOfferChests& offer, OfferChestsWindow& window, int chestId,
                                 const OnItems& onItems, const Callback<>& onRefused)
{
    const UserOfferOneChest* chest = offer.getChestById(chestId);
    if (chest && chest->isAdvartAvailable()) {
        const Callback<> redraw = Callback(&window, &OfferChestsWindow::updateButtons);
        Game::getUser()->getAds()->showAd(UserAdType::AD_CHEST, Callback(&window, [redraw] {
                                              redraw();
                                              // The server's answer to the advert changes the chest later.
                                              for (int seconds : {2, 6, 12})
                                                  after(seconds, redraw);
                                          }));
        return onRefused();
    }
    ItemCount* price = chest ? chest->getOpenItemCount() : nullptr;
    if (!chest || chest->isWaiting() || (price && !Game::getChecks()->price(*price)))
        return onRefused();
    const std::string name = window.getWindowNameForReward();
    Queries::getOfferChest(offer.getId(), chestId, name, Callback([name, onItems, onRefused](const Value& reply) {
                               if (reply["error"].isSet())
                                   onRefused();
                               else
                                   onItems(itemsWon(reply, name));
                           }));
}

void OffersController::claimSingleChest(UserOffer& offer, const OnItems& onItems, const Callback<>& onRefused)
{
    if (!offer.canGetReward())
        return onRefused();
    const std::string name = OfferChestPrizeWindow::NAME;
    Queries::getOfferReward(offer.getId(), name, Callback([name, onItems, onRefused](const Value& reply) {
                                if (reply["error"].isSet())
                                    onRefused();
                                else
                                    onItems(itemsWon(reply, name));
                            }));
}

}

/*
 * Starts purchases for real money and keeps track of the bank window. A purchase in that window
 * runs through the handler made in showBank into onBuy, which records where the player was and
 * then hands the pack to the mobile store or to the network's payment dialog. The weak `win` names
 * the current window, and the handler compares against it before it reports a purchase back.
 */
#include "controllers/BankController.h"

#include "controllers/NetworkPayment.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "game/area/AreaContainer.h"
#include "global/logs/Log.h"
#include "global/logs/ServerLogs.h"
#include "global/mobile/Mobile.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/bank/BankWindow.h"
#include "staticData/maps/Map.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/bank/UserBankItem.h"
#include "userData/maps/UserMap.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOfferTreasury.h"
#include "userData/offers/UserOffers.h"

namespace quenbrook {

namespace {

// Tells the server where the player was when he bought.
Value purchaseContext()
{
    // At most one place is described, the arena before the map and the map before a level. In a
    // level whose map has an offer all three keys are set; in the arena `bk_loc` alone is.
    Value context = Value::record({{"bk_lvl", ""}, {"bk_loc", ""}, {"bk_act", ""}});
    if (const std::string last = Game::getLastWin(); !last.empty())
        context.set("bk_ref", last);
    const MainContainer& screens = *Game::getMainContainer();
    const GameContainer* level = screens.getGameContainer();
    if (screens.inPVPArea() || (level && level->isPVP())) {
        context.set("bk_loc", "pvp");
    } else if (const AreaContainer* area = screens.getAreaContainer()) {
        context.set("bk_loc", area->getAreaId());
    } else if (level && level->getController()) {
        context.set("bk_lvl", Game::getLevel());
        if (const UserMap* map = level->getUserMap()) {
            context.set("bk_loc", map->getMap()->getAreaId());
            if (const UserOfferLevels* offer = map->getOffer())
                context.set("bk_act", offer->getId());
        }
    }
    return context;
}

// The store was out of reach when the game asked for its products.
void tellMissingProduct(const UserBankItem& pack)
{
    log("ERROR : no MobileInAppProduct " + MobileInAppProducts::BANK_ITEM_ID_PREFIX() + pack.getId());
    Mobile::getInAppProducts()->init();
    Game::showNoNetworkWindow();
}

}

void BankController::onBuy(UserBankItem& pack, Callback<> onComplete, Callback<> onFail)
{
    // Saved before the product is looked up, so the context is stored even when the purchase can't
    // start.
    const Value context = purchaseContext();
    Game::getUser()->getSettings()->saveData(context);
    MobileInAppProduct* product = Mobile::getInAppProducts()->getProductByBankId(pack.getId());
    if (BUILD_MOBILE && !product) {
        tellMissingProduct(pack);
        return onFail();
    }
    if (BUILD_MOBILE)
        Mobile::getPurchases()->makePurchase(product, std::move(onComplete), context);
    else
        NetworkPayment::start(pack, std::move(onComplete), std::move(onFail));
    Game::getSoundController()->playSoundBuyInBank();
}

// The window

void BankController::showBank(int tab, Callback<BankWindow&> onBankBuy)
{
    // Who has closed the bank meanwhile has given up what he needed it for, whatever he needs now.
    auto buy = [this, onBankBuy](UserBankItem& pack) {
        // `bank` is copied when the purchase begins, while `win` may be cleared by onHide or
        // replaced before it ends. The callback runs if both still name the same window.
        auto onBought = [this, onBankBuy, bank = win] {
            if (bank.alive() && bank.get() == win.get())
                onBankBuy(*bank.get());
        };
        onBuy(pack, Callback(this, onBought));
    };
    if (!win.alive() || !win->stage()) {
        win = BankWindow::of(tab == -1 ? BankWindow::TAB_BANK : tab, false, Callback(this, buy),
                             bool(onBankBuy));
        return;
    }
    win->selectBookmark(BankWindow::TAB_BANK);
    // The old handler still holds the callback of whoever opened the bank before, so it is
    // replaced along with the setting that depends on it.
    win->setOnBuy(Callback(this, buy));
    win->setStaysOpen(bool(onBankBuy));
}

void BankController::tryToShowTreasury()
{
    // The cast gives null for a missing offer as well as for one of another class, and both end
    // here without a window.
    auto* treasury =
        dynamic_cast<UserOfferTreasury*>(Game::getUser()->getOffers()->getByType(UserOfferType::TREASURY));
    if (treasury && treasury->canOpenChest())
        win = BankWindow::of(BankWindow::TAB_TREASURY, true,
                             Callback(this, [this](UserBankItem& pack) { onBuy(pack); }));
}

}

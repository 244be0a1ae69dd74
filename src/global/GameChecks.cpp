#include "global/GameChecks.h"

#include "controllers/AddEnergyController.h"
#include "controllers/BankController.h"
#include "core/Game.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/bank/BankWindow.h"
#include "localization/Localization.h"
#include "otherutils/Money.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemCount.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

namespace {

bool isPremium(const Item* item)
{
    return item == Game::getStaticData()->getItems()->getMoney2Item();
}

}

bool GameChecks::energy(int need, const Callback<>& onAddCallback)
{
    if (Game::getUser()->getEnergy() < need) {
        Game::getAddEnergyController()->showWindow(need);
        return false;
    }
    onAddCallback();
    return true;
}

bool GameChecks::enaughItem(const ItemCount* needItem, int count)
{
    if (!needItem)
        return true;
    int need = needItem->getCount() * count;
    if (isPremium(needItem->getItem()))
        return money2(need);
    return Game::getUser()->getItems()->getCount(needItem->getItem()) >= need;
}

bool GameChecks::price(ItemCount& itemCount, const PriceOptions& options)
{
    if (Game::getUser()->getItems()->getCount(itemCount.getItem(), true) < itemCount.getCount()) {
        if (options.showInfoWindow)
            offerToBuy(itemCount, options);
        return false;
    }
    options.onEnough();
    return true;
}

void GameChecks::offerToBuy(ItemCount& itemCount, const PriceOptions& options)
{
    if (isPremium(itemCount.getItem())) {
        auto onBuy = [this, price = Ref(&itemCount), onEnough = options.onEnough](BankWindow& bank) {
            onBankBuy(bank, *price, onEnough);
        };
        return Game::getBankController()->showBank(BankWindow::TAB_BANK, Callback(this, onBuy));
    }
    auto closeTop = Callback([] { Game::getMainContainer()->getWindowContainer()->close(); });
    InfoWindow::of($("attention"), options.text.empty() ? $("not_enauth_items_to_buy") : options.text,
                   {.buttons = {CommonButton::ok(closeTop)}});
}

// A purchase that doesn't cover the price leaves the bank open for another one. Two that arrive together pay
// once, and nothing is bought where the game starts anew.
void GameChecks::onBankBuy(BankWindow& bank, ItemCount& itemCount, const Callback<>& onEnough)
{
    auto closeIfEnough = [this, bank = Ref(&bank), itemCount = Ref(&itemCount), onEnough] {
        if (!bank->stage() || (onEnough && !price(*itemCount, {.showInfoWindow = false})))
            return;
        bank->hide();
        onEnough();
    };
    Game::getMainContainer()->getWindowContainer()->onPayWindowsClose().then(Callback(this, closeIfEnough));
}

bool GameChecks::priceVector(const std::vector<Ref<ItemCount>>& prices, bool showInfoWindow)
{
    for (const Ref<ItemCount>& itemCount : prices)
        if (!price(*itemCount, {.showInfoWindow = showInfoWindow}))
            return false;
    return true;
}

bool GameChecks::money(int type, int count)
{
    return type == Money::MONEY1 ? money1(count) : money2(count);
}

bool GameChecks::money1(int need)
{
    return Game::getUser()->getMoney1() >= need;
}

bool GameChecks::money2(int need)
{
    if (Game::getUser()->getMoney2() >= need)
        return true;
    Game::getBankController()->showBank();
    return false;
}

}

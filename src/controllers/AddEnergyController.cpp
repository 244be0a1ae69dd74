/*
 * Offers the player items that give energy or raise its limit, and plays out what follows when he
 * picks one. showWindow fills a window from getItems and remembers how much energy was asked for.
 * A pick goes through onPick, which uses or buys the item unless it came by an advert, and both
 * ways end in onUsed. There the sound and the flight are started, and the window is closed once
 * the remembered need is met.
 */
#include "controllers/AddEnergyController.h"

#include "controllers/BuffsController.h"
#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/windows/energy/EnergyAddWindow.h"
#include "otherutils/Utils.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemType.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

using ItemList = std::vector<Ref<Item>>;

// The server raises the limit no further.
constexpr int MOST_ENERGY = 60;

// An item that is offered before the others.
struct Favourite {
    std::string_view type;
    bool isRelative;
    // 0 for any.
    int value;

    bool operator()(const Ref<Item>& item) const
    {
        return item->getType() == type && item->getIsRelativeValue() == isRelative &&
               (value == 0 || item->getValue() == value);
    }
};

constexpr Favourite FAVOURITES[] = {{ItemType::ENERGY, false, 60},
                                    {ItemType::ENERGY, true, 100},
                                    {ItemType::ENERGY, false, 80},
                                    {ItemType::ADD_MAX_ENERGY, false, 0}};

// The pool's end is allowed and moves nothing, so a favourite that is absent, or was already taken
// as an owned item, is skipped. The item is copied before the erase, which makes `found` invalid.
void moveTo(ItemList& result, ItemList& pool, ItemList::iterator found)
{
    if (found == pool.end())
        return;
    result.push_back(*found);
    pool.erase(found);
}

bool isWorthLess(const Ref<Item>& first, const Ref<Item>& second)
{
    // False sorts before true, so absolute amounts come before percentages whatever their size:
    // 100 points stand before 10%.
    return std::pair(first->getIsRelativeValue(), first->getValue()) <
           std::pair(second->getIsRelativeValue(), second->getValue());
}

}

void AddEnergyController::showWindow(int needed)
{
    need = needed;
    window = EnergyAddWindow::of(getItems(), Callback(this, &AddEnergyController::onPick));
}

bool AddEnergyController::isOfUse(const Item& item)
{
    // With a limit of 55 a mug of 5 still passes, as 55 + 5 is 60; at 58 it would reach 63 and is
    // left out.
    return item.getType() != ItemType::ADD_MAX_ENERGY ||
           Game::getUser()->getEnergyMax() + item.getValue() <= MOST_ENERGY;
}

ItemList AddEnergyController::getItems()
{
    ItemList pool =
        Game::getStaticData()->getItems()->getByTypes({ItemType::ENERGY, ItemType::ADD_MAX_ENERGY});
    std::erase_if(pool, [](const Ref<Item>& item) { return !isOfUse(*item); });
    const auto isOwned = [](const Ref<Item>& item) {
        return Game::getUser()->getItems()->getCount(item.get()) > 0;
    };
    const auto others = std::stable_partition(pool.begin(), pool.end(), isOwned);
    ItemList result(pool.begin(), others);
    pool.erase(pool.begin(), others);
    for (const Favourite& favourite : FAVOURITES)
        moveTo(result, pool, std::ranges::find_if(pool, favourite));
    std::ranges::stable_sort(pool, isWorthLess);
    result.insert(result.end(), pool.begin(), pool.end());

    // The one for an advert stands in the middle.
    const auto advert =
        std::ranges::find_if(result, [](const Ref<Item>& item) { return Items::isAdEnergy(item.get()); });
    // The position is worked out after the erase: of five items four are left, 4 / 2 is 2, and the
    // advert becomes the third.
    if (advert != result.end()) {
        const Ref<Item> moved = *advert;
        result.erase(advert);
        result.insert(result.begin() + static_cast<long>(result.size() / 2), moved);
    }
    return result;
}

void AddEnergyController::onPick(Item& item, Clip& card, bool byAd)
{
    if (!byAd)
        return Game::getUser()->getItems()->useOrBuy(
            item, Callback(this, [this, item = Ref(&item), card = Ref(&card)] { onUsed(*item, *card); }));
    if (HudContainer* hud = Game::getMainContainer()->getHudContainer())
        hud->moveEnergyToTop();
    onUsed(item, card);
}

void AddEnergyController::onUsed(Item& item, Clip& card)
{
    Game::getSoundController()->energyRefill();
    BuffsController::animate(item, &card, true);
    // A need of 5 with 3 energy after the refill leaves the window open for another pick.
    if (need == 0 || Game::getUser()->getEnergy() < need || !window.alive())
        return;
    window->setTouchable(false);
    window->hide();
}

}

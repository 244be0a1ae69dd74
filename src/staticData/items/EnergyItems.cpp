/*
 * Chooses which energy items to offer the player. getMinEnergyItems filters and ranks those within
 * a given need; getFullRefillEnergyItems calls it for the energy that is missing and, if places
 * are left, again for larger items; getItemsForWindow first sets the largest item aside and fills
 * the other places with that refill. Lists of excluded items carry the choices from one step to
 * the next, so that none is offered twice. The results depend on the current user, who must be
 * set.
 */
#include "core/Game.h"
#include "platform/base/Numbers.h"
#include "staticData/items/ItemType.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/items/UserItems.h"

#include <algorithm>
#include <limits>

namespace quenbrook {

namespace {

using ItemList = std::vector<Ref<Item>>;

bool isIn(const ItemList& list, const Item& item)
{
    return std::any_of(list.begin(), list.end(), [&](const Ref<Item>& entry) { return entry == &item; });
}

bool isObtainable(const Item& item)
{
    return item.canBuy() || Game::getUser()->getItems()->getCount(&item) > 0;
}

// Relative ones first, then the larger first.
void sortByWorth(ItemList& items)
{
    // The sort is stable, so items equal in kind and value keep their order. Relative 20, relative
    // 50 and fixed 80 come out as 50, 20, 80.
    std::stable_sort(items.begin(), items.end(), [](const Ref<Item>& first, const Ref<Item>& second) {
        if (first->getIsRelativeValue() != second->getIsRelativeValue())
            return first->getIsRelativeValue();
        return first->getValue() > second->getValue();
    });
}

// In energy points.
int amountOf(const Item& item)
{
    if (!item.getIsRelativeValue())
        return item.getValue();
    // A relative value is a percentage of the player's maximum: 30 with a maximum of 44 gives
    // 13.2, rounded to 13. Dividing by 100.0 keeps the fraction for the rounding.
    return static_cast<int>(nearest(item.getValue() * Game::getUser()->getEnergyMax() / 100.0));
}

}

bool Items::isBuff(const Item& item)
{
    constexpr std::string_view ALL_BUFF_TYPES[] = {ItemType::EXP_PROBABILITY, ItemType::BUFF_MOVES,
                                                   ItemType::FIND_MONEY_PROBABILITY,
                                                   ItemType::ENERGY_REGENERATION_TIME};
    return std::find(std::begin(ALL_BUFF_TYPES), std::end(ALL_BUFF_TYPES), item.getType()) !=
           std::end(ALL_BUFF_TYPES);
}

ItemList Items::getAllBuffs() const
{
    ItemList result;
    for (const auto& [id, item] : all)
        if (isBuff(*item))
            result.push_back(item);
    return result;
}

ItemList Items::getAllEnergyItems() const
{
    return getByType(ItemType::ENERGY);
}

bool Items::isAdEnergy(const Item* item)
{
    return item && item->getModelId() == Item::AD_ENERGY_ITEM &&
           Game::getUser()->getAds()->isAdAvailable(UserAdType::AD_ENERGY);
}

ItemList Items::getMinEnergyItems(int need, size_t count, const ItemList& exclude) const
{
    ItemList result = getAllEnergyItems();
    std::erase_if(result, [&](const Ref<Item>& item) {
        return !isObtainable(*item) || item->getNeedLevel() > Game::getUser()->getLevel() ||
               item->getValue() > need || item->getValue() < MIN_ENERGY_VALUE || isIn(exclude, *item);
    });
    sortByWorth(result);
    // Capped at the number found, since a larger resize would append empty references.
    result.resize(std::min(count, result.size()));
    return result;
}

ItemList Items::getFullRefillEnergyItems(size_t count, const ItemList& exclude) const
{
    const UserData& user = *Game::getUser();
    ItemList result = getMinEnergyItems(user.getEnergyMax() - user.getEnergy(), count, exclude);
    if (result.size() >= count)
        return result;
    // Fewer than count means that all fitting items are already taken, so the second pass, with no
    // upper limit, can add only larger ones. With 40 of 100 energy, those are the items with a
    // value above 60.
    ItemList taken = exclude;
    taken.insert(taken.end(), result.begin(), result.end());
    const int anyValue = std::numeric_limits<int>::max();
    ItemList larger = getMinEnergyItems(anyValue, count - result.size(), taken);
    result.insert(result.end(), larger.begin(), larger.end());
    return result;
}

ItemList Items::getItemsForWindow(size_t count, ItemList* exclude) const
{
    ItemList own;
    ItemList& excluded = exclude ? *exclude : own;
    Ref<Item> largest;
    int best = 0;
    for (const Ref<Item>& item : getAllEnergyItems()) {
        if (!isObtainable(*item) || isIn(excluded, *item))
            continue;
        const int amount = std::max(amountOf(*item), item->getValue());
        // An equal amount does not replace the earlier item, and since best starts at 0, one
        // without worth is never chosen.
        if (amount <= best)
            continue;
        largest = item;
        best = amountOf(*item) > best ? amountOf(*item) : item->getValue();
    }
    // count must be at least 1, because it is unsigned and count - 1 would wrap at 0.
    if (!largest)
        return getFullRefillEnergyItems(count - 1, excluded);
    // When the caller passed a list, the choice is added to that list, so a later call with it
    // leaves this item out.
    excluded.push_back(largest);
    ItemList result = getFullRefillEnergyItems(count - 1, excluded);
    result.push_back(largest);
    return result;
}

}

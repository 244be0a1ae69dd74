/*
 * Keeps rewards apart by the window that is to show them, so that the player's counts don't give
 * them away too early. `collect` reads a reply's "drop" record, credits what may be applied at
 * once and stores the whole drop in `all` under the window's name. As long as a drop stands there,
 * `keepBack` takes its uncredited items off the counts in a reply. Both change the reply in place.
 */
#include "userData/drops/DelayDrop.h"

#include "core/Game.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/userLevels/GameLevels.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr auto LEVELUP_WINDOW = "LevelUpWindow";
constexpr auto PAYMENT_WINDOW = "PayInfoWindow";

const Items& catalogue()
{
    return *Game::getStaticData()->getItems();
}

}

Value DelayDrop::totalItemsToObject() const
{
    Value items = Value::record();
    for (const Ref<ItemCount>& entry : totalItems)
        items.set(entry->getItem()->getId(), entry->getCount());
    return items;
}

// What is still to be credited: items that `collect` has applied are left out, and so are those
// that an inventory can't hold. The entries are shared with `totalItems`, not copied.
ItemCounts DelayDrop::itemsToInventory() const
{
    ItemCounts held;
    for (const Ref<ItemCount>& entry : totalItems)
        if (!std::ranges::count(alreadyInInventory, entry->getItem()) &&
            DelayDropHelper::canStoreInInventory(*entry->getItem()))
            held.push_back(entry);
    return held;
}

// Items are matched by address, so the pointer has to be the catalogue's own object.
ItemCount* DelayDrop::getItemCountByItem(const Item* item) const
{
    auto found = std::ranges::find(totalItems, item, [](const auto& entry) { return entry->getItem(); });
    return found == totalItems.end() ? nullptr : found->get();
}

void DelayDropHelper::keepBack(const Value& reply) const
{
    const Value counts = reply["user"]["items"];
    // Just counts that the reply contains are shifted. With 50 in the reply and 20 waiting in a
    // window, 30 is left.
    auto shift = [&counts](const Item& item, int by) {
        if (const Value count = counts[item.getId()]; count.isPresent())
            counts.set(item.getId(), count.toInt() + by);
    };
    for (const auto& [windowName, drop] : all) {
        // A payment sees to its own.
        if (windowName == PAYMENT_WINDOW && reply["payment"].isPresent())
            continue;
        for (const Ref<ItemCount>& entry : drop.itemsToInventory())
            shift(*entry->getItem(), -entry->getCount());
        if (!isLevelupWindow(windowName))
            continue;
        // The level is cut from the window's name: "LevelUpWindow_12" gives 12. While that window
        // waits, the level's experience is added to the experience count, if the reply has one.
        const int number = Value(windowName.substr(windowName.find('_') + 1)).toInt();
        if (const GameLevel* level = Game::getStaticData()->getGameLevels()->getGameLevelById(number))
            shift(*catalogue().getExpItem(), level->getExp());
    }
}

void DelayDropHelper::collect(const Value& reply)
{
    if (!reply["drop"].isSet())
        return;
    // Remembered before the empty record is put in, since afterwards the two cases look alike.
    bool hadItems = reply["user"]["items"].isPresent();
    if (!reply["user"].isPresent())
        reply.set("user", Value::record());
    if (!hadItems)
        reply["user"].set("items", Value::record());
    // Shares its content with the reply, so what is set here shows up there.
    Value counts = reply["user"]["items"];
    // Several windows may show the same item.
    std::map<const Item*, int> credited;

    for (const auto& [windowName, dropped] : reply["drop"].entries()) {
        if (windowName == "item" || windowName == "energy")
            continue;
        if (hadItems)
            log("have items is drop");
        DelayDrop drop;
        for (const Ref<ItemCount>& entry : UserItems::getDroppedItemsFromObject(dropped)) {
            Item* item = entry->getItem();
            drop.totalItems.push_back(entry);
            // Items that can't be applied stay in the drop without a mark, which is how
            // `itemsToInventory` later finds them.
            if (!canApplyItem(*item))
                continue;
            drop.alreadyInInventory.push_back(item);
            credited[item] += entry->getCount();
            // A total is written, not a difference. With 5 held and two windows dropping 2 and 3,
            // it becomes 7 and then 10; without `credited` the second window would overwrite 7
            // with 8.
            counts.set(item->getId(), Game::getUser()->getItems()->getCount(item) + credited[item]);
        }
        if (!drop.totalItems.empty())
            addDropObject(windowName, std::move(drop));
    }
}

void DelayDropHelper::addDropObject(const std::string& windowName, DelayDrop drop)
{
    // A window may already have a drop waiting. The new one is then merged into it, so that
    // neither is lost.
    DelayDrop* held = getDropForWindow(windowName);
    if (!held) {
        all[windowName] = std::move(drop);
        return;
    }
    for (const Ref<ItemCount>& entry : drop.totalItems) {
        if (ItemCount* same = held->getItemCountByItem(entry->getItem())) {
            // Raises the held entry in place; the item's mark in `alreadyInInventory` stays as it
            // was.
            same->setCount(same->getCount() + entry->getCount());
            continue;
        }
        held->totalItems.push_back(entry);
        // The mark moves along with the item. Without it `keepBack` would subtract what has
        // already been credited.
        if (std::ranges::count(drop.alreadyInInventory, entry->getItem()))
            held->alreadyInInventory.push_back(entry->getItem());
    }
}

// Points into `all`, so changes made through it change the waiting drop itself.
DelayDrop* DelayDropHelper::getDropForWindow(const std::string& windowName)
{
    auto found = all.find(windowName);
    return found == all.end() ? nullptr : &found->second;
}

DelayDrop* DelayDropHelper::getDropForLevelUpWindow(int level)
{
    // Must build the same form of name that `keepBack` takes apart at the underscore.
    return getDropForWindow(std::string(LEVELUP_WINDOW) + "_" + std::to_string(level));
}

// Experience, the three kinds of money and the items listed in `CHANGE_MODE_ITEMS` are refused, so
// their counts wait for the window.
bool DelayDropHelper::canApplyItem(const Item& item)
{
    const Items& items = catalogue();
    for (const Item* held :
         {items.getExpItem(), items.getMoney1Item(), items.getMoney2Item(), items.getPVPMoneyItem()})
        if (held == &item)
            return false;
    return !std::ranges::count(*Settings::CHANGE_MODE_ITEMS, item.getId()) && canStoreInInventory(item);
}

bool DelayDropHelper::canStoreInInventory(const Item& item)
{
    return item.getType() != "energy_recovery";
}

bool DelayDropHelper::needDropInWindow(const std::string& windowName)
{
    return windowName != "GameWinWindow" && windowName != PAYMENT_WINDOW &&
           windowName != "OfferChestPrizeWindow" && windowName != "OfferChestsWindow";
}

bool DelayDropHelper::isLevelupWindow(const std::string& windowName)
{
    // A prefix is enough, because the level number follows the name.
    return windowName.starts_with(LEVELUP_WINDOW);
}

}

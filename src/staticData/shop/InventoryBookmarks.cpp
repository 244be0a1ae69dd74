/*
 * Reads the inventory's tabs and fills a tab on demand from the current user's items. An item
 * belongs to a tab when its bookmark id equals the tab's id; the list is built anew on each call,
 * so a caller has to ask again after a change. Lookups of a tab by id take the first match.
 */
#include "staticData/shop/InventoryBookmarks.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

InventoryBookmark::InventoryBookmark(const Value& record)
    : id(record["id"].toInt()), show(record["show"].toInt() > 0), sortKey(record["skey"].toInt())
{
}

std::string InventoryBookmark::getName() const
{
    return $("bag_" + std::to_string(id));
}

std::string InventoryBookmark::getDescription() const
{
    return $("bag_desc_" + std::to_string(id));
}

Ref<Clip> InventoryBookmark::getIcon() const
{
    const std::string symbol = "inventory_bookmark_" + std::to_string(id);
    // The symbol unknown_item has to exist itself, since $clip throws on a missing one.
    return $clip($clipData(symbol).isPresent() ? symbol : "unknown_item");
}

ItemCounts InventoryBookmark::getItems() const
{
    ItemCounts result;
    const UserData* user = Game::getUser();
    // Before there is a user the tab is simply empty.
    if (!user)
        return result;
    for (const auto& [itemId, record] : user->getItems()->getAll()) {
        const Ref<Item>& item = record.item;
        const int count = user->getItems()->getCount(item.get());
        // Entries with a count of 0 are left out, so the tab lists just what is held.
        if (item->getInventoryBookmarkId() == id && count > 0)
            result.push_back(make<ItemCount>(item, count));
    }
    std::stable_sort(result.begin(), result.end(),
                     [](const Ref<ItemCount>& first, const Ref<ItemCount>& second) {
                         return first->getItem()->getId() < second->getItem()->getId();
                     });
    return result;
}

InventoryBookmarks::InventoryBookmarks(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<InventoryBookmark>(record));
}

InventoryBookmark* InventoryBookmarks::getById(int id) const
{
    for (const Ref<InventoryBookmark>& tab : all)
        if (tab->getId() == id)
            return tab.get();
    return nullptr;
}

std::vector<Ref<InventoryBookmark>> InventoryBookmarks::getAllToShow() const
{
    std::vector<Ref<InventoryBookmark>> result;
    for (const Ref<InventoryBookmark>& tab : all)
        if (tab->isShow())
            result.push_back(tab);
    return result;
}

}

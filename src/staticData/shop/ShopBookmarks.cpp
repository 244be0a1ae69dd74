/*
 * Reads the shop's tabs, sorts them and hands each item's shown price points to the tab that the
 * item names. The items must have their prices before this runs, as the tabs are filled once, in
 * the constructor. getBookmarks picks the tabs to show at the time of the call, so an earlier
 * setShow takes effect there.
 */
#include "staticData/shop/ShopBookmarks.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

ShopBookmark::ShopBookmark(const Value& record)
    : id(record["id"].toInt()), show(record["show"].toInt() > 0), sortKey(record["skey"].toInt())
{
}

std::string ShopBookmark::getName() const
{
    return $("market_" + std::to_string(id));
}

std::string ShopBookmark::getDescription() const
{
    return $("market_desc_" + std::to_string(id));
}

Ref<Clip> ShopBookmark::getIcon() const
{
    const std::string symbol = "bookmark_" + std::to_string(id);
    return $clip($clipData(symbol).isPresent() ? symbol : "unknown_item");
}

ShopBookmarks::ShopBookmarks(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<ShopBookmark>(record));
    std::stable_sort(all.begin(), all.end(),
                     [](const Ref<ShopBookmark>& first, const Ref<ShopBookmark>& second) {
                         return first->getSortKey() < second->getSortKey();
                     });
    // Items come by id, so that each tab is in that order already.
    for (const auto& [id, item] : Game::getStaticData()->getItems()->getAll()) {
        // An item may name a tab that doesn't exist; its prices are then put in no tab.
        ShopBookmark* tab = getById(item->getShopBookmarkId());
        if (!tab)
            continue;
        std::vector<Ref<ShopItem>> shown;
        for (const Ref<ShopItem>& price : item->getPrices())
            if (price->isShowInShop())
                shown.push_back(price);
        // Sorted per item, not per tab: if item 3 weighs 2000 and 500 and item 7 weighs 10, their
        // tab reads 500, 2000, 10.
        std::stable_sort(shown.begin(), shown.end(),
                         [](const Ref<ShopItem>& first, const Ref<ShopItem>& second) {
                             return first->getMoneySort() < second->getMoneySort();
                         });
        tab->getItems().insert(tab->getItems().end(), shown.begin(), shown.end());
    }
}

ShopBookmark* ShopBookmarks::getById(int id) const
{
    for (const Ref<ShopBookmark>& tab : all)
        if (tab->getId() == id)
            return tab.get();
    return nullptr;
}

std::vector<Ref<ShopBookmark>> ShopBookmarks::getBookmarks() const
{
    std::vector<Ref<ShopBookmark>> result;
    for (const Ref<ShopBookmark>& tab : all)
        if (tab->isShow() && !tab->getItems().empty())
            result.push_back(tab);
    return result;
}

}

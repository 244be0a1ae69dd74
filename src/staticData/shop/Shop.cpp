/*
 * Keeps two parallel lists of offers made from the same records and picks one by the user's group
 * whenever a lookup runs. The lookups go through getAll(), so the same offer id can give another
 * price or count in the other group. Items and prices are resolved while the shop is built, so the
 * static data's items must be loaded first.
 */
#include "staticData/shop/Shop.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

ItemCounts priceOf(const Value& entries)
{
    ItemCounts price;
    for (const Value& entry : entries.values())
        price.push_back(make<ItemCount>(Ref(Game::getStaticData()->getItems()->getById(entry["id"].toInt())),
                                        entry["cnt"].toInt()));
    return price;
}

std::string bankOf(const Value& id)
{
    return id.isPresent() ? id.toText() : "";
}

}

Shop::Shop(const Value& records)
{
    for (const Value& record : records.values()) {
        Ref<Item> item(Game::getStaticData()->getItems()->getById(record["item"].toInt()));
        const int id = record["id"].toInt();
        const int discount = record["discount"].toInt();
        auto offer = [&](const char* bank, const char* price, const char* count) {
            return make<ShopItem>(item, id, bankOf(record[bank]), priceOf(record[price]),
                                  record[count].toInt(), true, discount);
        };
        firstGroup.push_back(offer("bank", "it_in", "cnt"));
        // Without a count for the second group, that group gets a separate offer on the first
        // group's terms, so both lists keep the same length and order.
        secondGroup.push_back(record["cnt2"].toInt() > 0 ? offer("bank2", "it_in2", "cnt2")
                                                         : offer("bank", "it_in", "cnt"));
    }
}

const Shop::Offers& Shop::getAll() const
{
    const UserData* user = Game::getUser();
    // Without a user, or in a group other than 2, the first list answers.
    return user && user->getGroup() == 2 ? secondGroup : firstGroup;
}

ShopItem* Shop::getById(int id) const
{
    for (const Ref<ShopItem>& offer : getAll())
        if (offer->getId() == id)
            return offer.get();
    return nullptr;
}

ShopItem* Shop::getByItem(const Item& item) const
{
    // Compares addresses: it has to be the very Item object that the offer holds, not an equal
    // one.
    for (const Ref<ShopItem>& offer : getAll())
        if (offer->getItem() == &item)
            return offer.get();
    return nullptr;
}

Shop::Offers Shop::getAllByItemId(int itemId) const
{
    Offers result;
    for (const Ref<ShopItem>& offer : getAll())
        if (offer->getItem() && offer->getItem()->getId() == itemId)
            result.push_back(offer);
    // Offers without a price weigh 0 and come first; equal weights keep the order of the records.
    std::stable_sort(result.begin(), result.end(),
                     [](const Ref<ShopItem>& first, const Ref<ShopItem>& second) {
                         return first->getMoneySort() < second->getMoneySort();
                     });
    return result;
}

}

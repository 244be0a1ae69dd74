/*
 * Turns records of item ids and counts into bundles and answers what a bundle holds. The items
 * must be loaded first, because a bundle resolves its ids once, when it is built. Drops keeps the
 * bundles by id, and the queries then work on the item objects that the bundles point to.
 */
#include "staticData/drops/Drops.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

namespace quenbrook {

Drop::Drop(int id, const Value& contents) : id(id)
{
    for (const auto& [key, count] : contents.entries()) {
        const int itemId = Value(key).toInt();
        // An unknown item is logged and left out, so the methods below need no null check on an
        // entry's item.
        if (Item* item = Game::getStaticData()->getItems()->getById(itemId))
            items.push_back(make<ItemCount>(Ref(item), count.toInt()));
        else
            log("No item " + std::to_string(itemId) + " in drop " + std::to_string(id));
    }
}

int Drop::getItemCount(const Item* item) const
{
    // Items are matched by address, and a null item gives 0, so the currency getters below need no
    // check of their own.
    for (const Ref<ItemCount>& entry : items)
        if (item && entry->getItem() == item)
            return entry->getCount();
    return 0;
}

int Drop::getExp() const
{
    return getItemCount(Game::getStaticData()->getItems()->getExpItem());
}

int Drop::getMoney1() const
{
    return getItemCount(Game::getStaticData()->getItems()->getMoney1Item());
}

int Drop::getMoney2() const
{
    return getItemCount(Game::getStaticData()->getItems()->getMoney2Item());
}

ItemCounts Drop::getItems(bool needBase, bool needOther) const
{
    ItemCounts result;
    // The flag that fits the kind of each entry decides: (false, true) keeps only what is not a
    // currency or counter.
    for (const Ref<ItemCount>& entry : items)
        if (entry->getItem()->isBase() ? needBase : needOther)
            result.push_back(entry);
    return result;
}

std::string Drop::getDescription() const
{
    std::vector<std::string> names;
    for (const Ref<ItemCount>& entry : items)
        names.push_back(entry->getItem()->getName());
    return join(names, ",\n");
}

Drops::Drops(const Value& records)
{
    for (const auto& [key, contents] : records.entries()) {
        const int id = Value(key).toInt();
        all[id] = make<Drop>(id, contents);
    }
}

Drop* Drops::getById(int id) const
{
    auto found = all.find(id);
    return found == all.end() ? nullptr : found->second.get();
}

std::vector<Ref<Drop>> Drops::listed(const Value& entries) const
{
    std::vector<Ref<Drop>> result;
    // The order of the entries is kept, and an id listed twice gives its drop twice.
    for (const Value& entry : entries.values())
        if (Drop* drop = getById(entry["id"].toInt()))
            result.push_back(Ref(drop));
    return result;
}

std::vector<Ref<Item>> Drops::otherItems(const std::vector<Ref<Drop>>& drops)
{
    std::vector<Ref<Item>> result;
    for (const Ref<Drop>& drop : drops)
        for (const Ref<ItemCount>& entry : drop->getItems(false, true))
            Utils::addIfNotExists(result, Ref(entry->getItem()));
    return result;
}

}

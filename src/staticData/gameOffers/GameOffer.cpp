/*
 * Works out which items a special place asks for, split into three lists: what the record names
 * outright, what it marks for after the opening, and the remaining parts of the collection that
 * yields the opening item. The constructor resolves ids through static data, so maps, items,
 * quests and the items' links to collections must be set up before. Later questions about items
 * are answered from these lists by comparing addresses.
 */
#include "staticData/gameOffers/GameOffer.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Map.h"
#include "staticData/maps/Maps.h"
#include "staticData/quests/QuestGroup.h"
#include "staticData/quests/Quests.h"
#include "global/logs/Log.h"

#include <algorithm>

namespace quenbrook {

GameOffer::GameOffer(const Value& record)
    : id(record["id"].toInt()),
      map(Game::getStaticData()->getMaps()->getById(record["mapid"].toInt())),
      prizeItem(Game::getStaticData()->getItems()->getById(record["item_icon"].toInt()))
{
    if (const Quest* quest = Game::getStaticData()->getQuests()->getById(record["start_quest"].toInt()))
        questGroup = Ref(quest->getGroup());
    // The order matters: readParts skips the parts that readItems has already put into needItems.
    readItems(record);
    readParts();
}

GameOffer::~GameOffer() = default;

void GameOffer::readItems(const Value& record)
{
    const Items& items = *Game::getStaticData()->getItems();
    // The key, not the item id, ties an entry to need_end: if its key is found there, the entry
    // goes to afterOpenItems.
    for (const auto& [key, itemId] : record["item"].entries()) {
        Ref<Item> item(items.getById(itemId.toInt()));
        if (!item) {
            log("Error: no item " + itemId.toText() + " in game offer " + std::to_string(id));
            continue;
        }
        // If several items are the result of a relic collection, the last one read becomes the
        // relic.
        const Collection* collection = item->getResultOfCollection();
        if (collection && collection->getType() == CollectionType::RELIC)
            relic = item;
        (record["need_end"].has(key) ? afterOpenItems : needItems).push_back(make<ItemCount>(item, 1));
    }
}

void GameOffer::readParts()
{
    const Item* key = getOpenMapItem();
    const Collection* collection = key ? key->getResultOfCollection() : nullptr;
    if (!collection)
        return;
    for (const Ref<ItemCount>& part : collection->getItems())
        if (!isNeedItem(*part->getItem()))
            otherNeedItems.push_back(part);
}

Item* GameOffer::getOpenMapItem() const
{
    return map ? map->getOpenItem() : nullptr;
}

ItemCounts GameOffer::getAllNeedItems() const
{
    ItemCounts all = needItems;
    all.insert(all.end(), otherNeedItems.begin(), otherNeedItems.end());
    all.insert(all.end(), afterOpenItems.begin(), afterOpenItems.end());
    return all;
}

int GameOffer::getNeedItemCount(const Item& item) const
{
    // The first match wins, so a count in needItems goes before one in the later lists.
    for (const Ref<ItemCount>& needed : getAllNeedItems())
        if (needed->getItem() == &item)
            return needed->getCount();
    return 0;
}

bool GameOffer::contains(const ItemCounts& counts, const Item& item)
{
    return std::ranges::any_of(counts, [&](const auto& count) { return count->getItem() == &item; });
}

}

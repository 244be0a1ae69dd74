/*
 * Builds a collection from its record and answers what it needs, how much the player has and what
 * it gives. The constructor resolves ids through the static data, so areas, items and drops must
 * have been read by then. It also tells the items involved about their role in this collection.
 * Progress is counted afresh from the player's items on each call.
 */
#include "staticData/collections/Collection.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Areas.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "staticData/quests/Quests.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>
#include <stdexcept>

namespace quenbrook {

namespace {

// An unknown id is logged and gives null, and the callers then skip the entry.
Item* itemOf(const Value& entry, const Value& collection)
{
    Item* item = Game::getStaticData()->getItems()->getById(entry["id"].toInt());
    if (!item)
        log("No item " + entry["id"].toText() + " in collection " + collection["#id"].toText());
    return item;
}

}

Collection::Collection(const Value& record)
{
    // An absent record leaves a collection without parts, prize or result, which is why `getName`
    // checks for the result.
    if (!record.isPresent())
        return;
    id = record["id"].toInt();
    type = record["type"].toInt();
    patchId = record["patch"].toInt();
    needArea = Ref(Game::getStaticData()->getAreas()->getById(record["area"].toInt()));
    needPortal = record["prtl"].toInt();
    needQuestId = record["quest"].toInt();
    readParts(record);
    readCharges(record);
    // Only the first entry of the drop list counts; without one there is no prize.
    if (std::vector<Value> drops = record["drop"].values(); !drops.empty())
        drop = Ref(Game::getStaticData()->getDrops()->getById(drops.front()["id"].toInt()));

    resultItem = Ref(Game::getStaticData()->getItems()->getById(record["resitem"].toInt()));
    // Unlike a missing part, a missing result item stops the reading.
    if (!resultItem)
        throw std::runtime_error("[Collection] no item " + record["resitem"].toText() + " in collection " +
                                 record["#id"].toText());
    resultItem->setResultOfCollection(this);
}

Collection::~Collection() = default;

// An entry with an unknown item is left out of `maxCount` too, so the total matches the parts
// kept. Parts needing 2 and 3 make 5.
void Collection::readParts(const Value& record)
{
    for (const Value& entry : record["need_items"].values()) {
        Item* item = itemOf(entry, record);
        if (!item)
            continue;
        item->setCollection(this);
        items.push_back(make<ItemCount>(Ref(item), entry["cnt"].toInt()));
        maxCount += entry["cnt"].toInt();
    }
}

void Collection::readCharges(const Value& record)
{
    for (const Value& entry : record["spec_items"].values()) {
        // An id of 0 or less is passed over without a log entry; only a positive id that isn't
        // found is reported.
        Item* item = entry["id"].toInt() > 0 ? itemOf(entry, record) : nullptr;
        if (!item)
            continue;
        item->setChargeOfCollection(this);
        charge.push_back(make<ItemCount>(Ref(item), entry["cnt"].toInt()));
    }
}

std::string Collection::getName() const
{
    return resultItem ? resultItem->getName() : "";
}

int Collection::getNeedCountByItem(const Item& item) const
{
    return countIn(items, item);
}

int Collection::getNeedChargeCountByItem(const Item& item) const
{
    return countIn(charge, item);
}

// Looked up on each call, because the quests are read after the collections.
Quest* Collection::getNeedQuest() const
{
    return Game::getStaticData()->getQuests()->getById(needQuestId);
}

int Collection::getFoundItemsCount() const
{
    int count = 0;
    // Surplus of one part can't stand in for another. With 2 and 3 needed and 5 and 1 owned, the
    // count is 2 + 1 = 3.
    for (const Ref<ItemCount>& part : items)
        count += std::min(part->getCount(), Game::getUser()->getItems()->getCount(part->getItem()));
    return count;
}

int Collection::getPrizeMoney1() const
{
    return drop ? drop->getMoney1() : 0;
}

int Collection::getPrizeExp() const
{
    return drop ? drop->getExp() : 0;
}

// Joins the parts of the prize with commas: experience, both kinds of money, then items with their
// counts. Amounts of 0 are left out, and without a drop the text is empty.
std::string Collection::getBonusText() const
{
    if (!drop)
        return "";
    std::vector<std::string> parts;
    if (drop->getExp() > 0)
        parts.push_back($("exp_value", drop->getExp()));
    if (drop->getMoney1() > 0)
        parts.push_back($("money1_value", drop->getMoney1()));
    if (drop->getMoney2() > 0)
        parts.push_back($("money2_value", drop->getMoney2()));
    for (const Ref<ItemCount>& entry : drop->getItems(false, true))
        parts.push_back(entry->getItem()->getName() + " (" +
                        TextFormating::countText("shtuka", entry->getCount()) + ")");
    return join(parts, ", ");
}

}

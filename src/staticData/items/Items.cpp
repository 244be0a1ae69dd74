#include "staticData/items/Items.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemType.h"

#include <algorithm>
#include <limits>

namespace quenbrook {

namespace {

constexpr int UNKNOWN_ID = std::numeric_limits<int32_t>::max();
constexpr int SUMMONING_SCROLL_ICON = 695;

// None if the server knows more items than the running game.
Item* itemOf(const std::string& id)
{
    Item* item = Game::getStaticData()->getItems()->getById(Value(id).toInt());
    if (!item)
        log("item not found " + id);
    return item;
}

}

Items::Items(const Value& records)
{
    unknown = make<Item>(Value::record({{"id", UNKNOWN_ID}, {"#id", Item::UNKNOWN}}));
    all[UNKNOWN_ID] = unknown;
    for (const Value& record : records.values()) {
        Ref<Item> item = make<Item>(record);
        all[item->getId()] = item;
        if (!item->getModelId().empty())
            byModelId[item->getModelId()] = item;
        else if (item->getIconId() == SUMMONING_SCROLL_ICON)
            summoningScroll = item;
    }
}

void Items::parsePrices(const Value& records)
{
    for (const Value& record : records.values())
        if (Item* item = getById(record["id"].toInt()))
            item->parsePrices(record);
}

void Items::parseAds(const Value& records)
{
    for (const Value& record : records.values())
        if (record["drop_item"].toInt() != 0 && record["cnt"].toInt() != 0)
            if (Item* item = getById(record["drop_item"].toInt()))
                item->setRewardForAd(record["id"].toInt(), record["cnt"].toInt());
}

void Items::free()
{
    for (const auto& [id, item] : all)
        item->free();
}

Item* Items::getById(int id) const
{
    auto found = all.find(id);
    return found == all.end() ? nullptr : found->second.get();
}

Item* Items::recognised(std::string_view modelId) const
{
    auto found = byModelId.find(modelId);
    return found == byModelId.end() ? nullptr : found->second.get();
}

Item* Items::getByModelId(std::string_view modelId) const
{
    if (modelId == Item::UNKNOWN)
        return unknown.get();
    return recognised(modelId);
}

std::vector<Ref<Item>> Items::getByType(std::string_view type) const
{
    std::vector<Ref<Item>> result = getByTypes({type});
    auto sortBy = [&](auto amount) {
        std::stable_sort(result.begin(), result.end(), [&](const Ref<Item>& first, const Ref<Item>& second) {
            return amount(*first) < amount(*second);
        });
    };
    if (type == ItemType::BUFF_MOVES)
        sortBy([](const Item& item) { return item.getObjectValue()["val"].toInt(); });
    else if (type == ItemType::MONEY2_BONUS)
        sortBy([](const Item& item) { return item.getObjectValue().toReal(); });
    return result;
}

std::vector<Ref<Item>> Items::getByTypes(std::initializer_list<std::string_view> types) const
{
    std::vector<Ref<Item>> result;
    for (const auto& [id, item] : all)
        if (std::find(types.begin(), types.end(), item->getType()) != types.end())
            result.push_back(item);
    return result;
}

std::vector<int> Items::getAllIconIds() const
{
    std::vector<int> ids;
    std::vector<std::string> texts;
    for (const auto& [id, item] : all) {
        if (item->getIconId() <= 0)
            continue;
        ids.push_back(item->getIconId());
        texts.push_back(std::to_string(item->getIconId()));
    }
    log(join(texts, ","));
    log(ids.size());
    return ids;
}

std::vector<Ref<Item>> Items::getLevelBoosts() const
{
    std::vector<Ref<Item>> boosts;
    for (Item* boost : {getBoostOneObjectRemove(), getBoostRow(), getBoostColumn(), getBoostColorRemove(),
                        getBoostSwapper(), getBoostFiveObjectsRemove(), getBoostShuffle(),
                        getBoostDestroyAllBombs(), getBoostExtraBombMoves()})
        boosts.push_back(Ref(boost));
    return boosts;
}

Item* Items::byPurchase(int count, std::string_view first, std::string_view second,
                        std::string_view third) const
{
    if (count <= 0)
        return recognised(first);
    return recognised(count == 1 ? second : third);
}

Item* Items::getAddMovesForMoney(int count) const
{
    return byPurchase(count, "AddMoves", "AddMoves2", "AddMoves3");
}

Item* Items::getAddMovesForMoneyWithBoost(int count) const
{
    return byPurchase(count, "AddMovesWithBoost", "AddMoves20_2", "AddMoves20_3");
}

Item* Items::getAddTimesForMoney(int count) const
{
    return byPurchase(count, "AddTimes", "AddTimes2", "AddTimes3");
}

Item* Items::getAddTimesForMoneyWithBoost(int count) const
{
    return byPurchase(count, "AddTimesWithBoost", "AddTimesWithBoost2", "AddTimesWithBoost3");
}

ItemCounts Items::parseItemCount(const Value& text)
{
    ItemCounts result;
    if (!text.isPresent())
        return result;
    for (const std::string& piece : split(text.toText(), "|")) {
        std::vector<std::string> parts = split(piece, ":");
        if (Item* item = itemOf(parts[0]))
            result.push_back(make<ItemCount>(Ref(item), parts.size() > 1 ? Value(parts[1]).toInt() : 0));
    }
    return result;
}

Ref<ItemCount> Items::parseOne(const Value& text)
{
    std::vector<std::string> parts = split(text.text().value_or(""), ":");
    Item* item = parts.size() < 2 ? nullptr : itemOf(parts[0]);
    return item ? make<ItemCount>(Ref(item), Value(parts[1]).toInt()) : nullptr;
}

ItemCounts Items::parseDrop(const Value& reply)
{
    ItemCounts result;
    const Items& items = *Game::getStaticData()->getItems();
    for (const auto& [key, count] : reply["drop"]["item"].entries())
        if (Item* item = items.getById(Value(key).toInt()))
            result.push_back(make<ItemCount>(Ref(item), count.toInt()));
    return result;
}

}

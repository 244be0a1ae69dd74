/*
 * Gives an item its properties, its shop offers and its links to areas, quests, collections, drops
 * and monsters. The work runs in stages: the constructor reads the item's own record without
 * looking up other items, parsePrices then needs the item table to find currencies, and the add
 * and set methods let other code tie in the rest. Drops and monsters are looked up on demand, and
 * the questions about adverts and locks also depend on the current user.
 */
#include "staticData/items/Item.h"

#include "core/Game.h"
#include "global/Settings.h"
#include "platform/base/Take.h"
#include "platform/base/Text.h"
#include "platform/controls/TextureCache.h"
#include "social/Social.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Area.h"
#include "staticData/collections/Collection.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/ItemType.h"
#include "staticData/items/Items.h"
#include "staticData/monsters/Monsters.h"
#include "staticData/quests/Quest.h"
#include "staticData/shop/ShopItem.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/items/UserItems.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr auto NEED_MONSTERS = "items_need_monsters";
constexpr auto NEED_PHENOMS = "items_need_phenoms";

// An offer without a price, or a currency that is null, counts as no match.
bool isPaidIn(const ShopItem& offer, const Item* currency)
{
    const ItemCount* price = offer.getPrice();
    return price && currency && price->getItem() == currency;
}

}

const PerRun<Ref<TextureCache>> Item::CACHE([] { return make<TextureCache>(100); });

Item::Item(const Value& record)
    : id(record["id"].toInt()),
      iconId(record["icon"].toInt()),
      type(record["type"].isPresent() ? record["type"].toText() : ""),
      timeaction(record["timeaction"].toInt()),
      needLevel(record["level"].toInt()),
      moneySN(record["MoneySN_" + Social::network()].toReal()),
      resetTime(record["restime"].toInt()),
      buyAndWishAfterWasInInventory(record["qdrop"].toInt() > 0),
      showDropInHint(record["showdrop"].toInt() > 0),
      isRelativeValue(record["val_unit"].toText() == "prc")
{
    // The model id is taken only where the record gives no icon number.
    if (iconId == 0 && record["#id"].isPresent())
        modelId = record["#id"].toText();
    take(record, "market", shopBookmarkId);
    take(record, "bag", inventoryBookmarkId);
    for (const Value& monster : record["drop_from_mnstr"].values())
        dropedFromMonsters.push_back(monster.toInt());
    // The first entry with a prc of at least 100 is kept: with 40, 100 and 100 the id comes from
    // the second.
    for (const Value& entry : record["usedrop"].values())
        if (dropWhenUseId == 0 && entry["prc"].toInt() >= 100)
            dropWhenUseId = entry["id"].toInt();
    readValue(record);
}

Item::~Item() = default;

void Item::readValue(const Value& record)
{
    value = record["val"];
    if (type == ItemType::BUFF_MOVES) {
        // Text such as "a:5" becomes type "a" and val "5"; without a colon val is empty.
        std::vector<std::string> parts = split(value.toText(), ":");
        value = Value::record({{"type", parts[0]}, {"val", parts.size() > 1 ? parts[1] : ""}});
    } else if (type == ItemType::VIP) {
        value = Value::record({{"probability_game_money", record["val"]},
                               {"money2_bonus", record["val2"]},
                               {"energy_recovery_rate", record["val3"]},
                               {"experience", record["val4"]},
                               {"item_talisman_turns", record["val5"]}});
    }
    // This comes last because the branches above would otherwise overwrite what it puts into
    // value.
    take(record, "val_ehrg", value);
}

// Must run once, after the currencies are in the item table: an offer in an unknown currency is
// dropped, and a second run would append the offers again.
void Item::parsePrices(const Value& record)
{
    const Items& items = *Game::getStaticData()->getItems();
    for (const auto& [key, entry] : record["in_it"].entries()) {
        Item* currency = items.getById(entry["id"].toInt());
        if (!currency)
            continue;
        ItemCounts price = {make<ItemCount>(Ref(currency), entry["cnt"].toInt())};
        prices.push_back(make<ShopItem>(Ref(this), Value(key).toInt(), "", std::move(price),
                                        entry["rcnt"].toInt(), entry["show"].toInt() > 0));
    }
    // Offers in the second currency move to the front, and the order is otherwise kept. As
    // findPrice takes the first match, getPriceForOne prefers them: from one piece for money1,
    // five for money2 and one for money2 it returns the last.
    std::stable_partition(prices.begin(), prices.end(), [&](const Ref<ShopItem>& offer) {
        return isPaidIn(*offer, items.getMoney2Item());
    });
    // A gifttype of 0 still counts as present, and GiftInfo then chooses between priced and free.
    if (record["gifttype"].isPresent())
        giftInfo.emplace(record, *this);

    const Value useDrop = record["usedrop"];
    // A usedrop with a prc above 0 goes before boxdrop, which is read only without it.
    if (useDrop["prc"].toInt() > 0)
        shownDropId = useDrop["id"].toInt();
    else if (record["boxdrop"].isPresent())
        shownDropId = record["boxdrop"]["id"].toInt();
}

void Item::setRewardForAd(int adId, int count)
{
    adType = UserAdType::getById(adId);
    adRewardDropCount = count;
}

void Item::addArea(Area& area)
{
    if (std::find(areas.begin(), areas.end(), &area) == areas.end())
        areas.push_back(&area);
}

void Item::addInitQuest(Quest& quest)
{
    quests.push_back(&quest);
}

void Item::setCollection(Collection* value)
{
    collection = value;
}

void Item::setChargeOfCollection(Collection* value)
{
    chargeOfCollection = value;
}

void Item::setResultOfCollection(Collection* value)
{
    resultOfCollection = value;
}

void Item::free()
{
    // The offers were built with a reference to this item, so if they stayed, the two could keep
    // each other alive.
    prices.clear();
    giftInfo.reset();
    quests.clear();
    areas.clear();
}

template <typename Test>
ShopItem* Item::findPrice(Test test) const
{
    for (const Ref<ShopItem>& offer : prices)
        if (test(*offer))
            return offer.get();
    return nullptr;
}

ShopItem* Item::getPriceForOne() const
{
    return findPrice([](const ShopItem& offer) { return offer.getBuyCount() == 1; });
}

ShopItem* Item::getPrice1ForOne() const
{
    const Item* currency = Game::getStaticData()->getItems()->getMoney1Item();
    return findPrice(
        [&](const ShopItem& offer) { return offer.getBuyCount() == 1 && isPaidIn(offer, currency); });
}

ShopItem* Item::getPrice2ForOne() const
{
    const Item* currency = Game::getStaticData()->getItems()->getMoney2Item();
    return findPrice(
        [&](const ShopItem& offer) { return offer.getBuyCount() == 1 && isPaidIn(offer, currency); });
}

ShopItem* Item::getPriceById(int priceId) const
{
    return findPrice([&](const ShopItem& offer) { return offer.getId() == priceId; });
}

bool Item::isAdAvailable() const
{
    return adType && Game::getUser()->getAds()->isAdAvailable(*adType);
}

bool Item::isBase() const
{
    const Items& items = *Game::getStaticData()->getItems();
    for (const Item* base : {items.getMoney1Item(), items.getMoney2Item(), items.getExpItem(),
                             items.getEnergyItem(), items.getPVPMoneyItem(), items.getAnimalMoneyItem()})
        if (base == this)
            return true;
    const auto& modeItems = *Settings::CHANGE_MODE_ITEMS;
    return std::find(modeItems.begin(), modeItems.end(), id) != modeItems.end();
}

bool Item::needShowInDrop() const
{
    return modelId != NEED_PHENOMS && modelId != NEED_MONSTERS;
}

bool Item::isStillLockedByQuest() const
{
    UserData* user = Game::getUser();
    // The lock needs the qdrop flag, an item that was never in the inventory and no active task
    // that has it; without a user nothing is locked.
    return buyAndWishAfterWasInInventory && user && !user->getItems()->wasInInventory(this) &&
           !user->getQuests()->hasItemInActiveTasks(*this);
}

Drop* Item::getDropWhenUse() const
{
    const Drops& drops = *Game::getStaticData()->getDrops();
    Drop* shown = drops.getById(shownDropId);
    // The drop found by parsePrices goes first, and the constructor's is used when that one is
    // unknown.
    return shown ? shown : drops.getById(dropWhenUseId);
}

Monster* Item::getMonsterWhereCanGet() const
{
    // The first answer is kept, even when it is none, so the search over the monsters runs only
    // once; they must be loaded before the first call.
    if (!monsterDrop)
        monsterDrop = findMonster();
    return monsterDrop->get();
}

Monster* Item::findMonster() const
{
    const Monsters& monsters = *Game::getStaticData()->getMonsters();
    // Only the first named monster is tried. If its id is unknown, the search falls back to the
    // first monster whose findable items include this one.
    if (!dropedFromMonsters.empty())
        if (Monster* named = monsters.getById(dropedFromMonsters.front()))
            return named;
    for (const Ref<Monster>& monster : monsters.getAll())
        for (const Ref<ItemCount>& found : monster->getCanFindItems(false, false))
            if (found->getItem() == this)
                return monster.get();
    return nullptr;
}

}

/*
 * Builds the server requests for using and buying items, for shop offers, collections, the lottery
 * and quests. Before many of them are sent, the player's quests add parameters of their own to the
 * query, so a loaded user with quests must exist. Purchases wrap the caller's callback to play a
 * sound and, for single items, to announce the purchase, both only when the reply has no error.
 * Methods ending in Raw send through sendRaw() and the others through send() or ask().
 */
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "game/area/AreaContainer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "gui/containers/MainContainer.h"
#include "platform/base/Text.h"
#include "social/Queries.h"
#include "staticData/items/Item.h"
#include "staticData/shop/ShopItem.h"
#include "userData/UserData.h"
#include "userData/monsters/UserMonsters.h"
#include "userData/quests/UserQuests.h"

// Items, the shop, collections, the wheel and quests.

namespace quenbrook {

namespace {

using Loader = ServerRequest::Loader;

// Dereferenced without a check, so it may be called only once the user and the quests are there.
const UserQuests& quests()
{
    return *Game::getUser()->getQuests();
}

// The place that the world map shows, 0 without one.
int shownArea()
{
    // Without an area container the result is 0, which the callers below treat as no area.
    const AreaContainer* area = Game::getMainContainer()->getAreaContainer();
    return area ? area->getAreaId() : 0;
}

// The common path of itemUse() and itemsUse(). Ids and counts go as two parallel lists: 3 pieces
// of item 12 and 1 of item 40 give itemid "12,40" and cnt "3,1".
void useItems(const std::vector<std::pair<const Item*, int>>& items, Queries::OnReply callback)
{
    Value get = Value::record();
    std::vector<std::string> ids;
    std::vector<std::string> counts;
    for (const auto& [item, count] : items) {
        ids.push_back(std::to_string(item->getId()));
        counts.push_back(std::to_string(count));
        // Called once per item on the same record, so what the quests add for one item stays there
        // for the next.
        quests().addParamsToItemUseQuery(*item, get);
        // Items of this type also need the monsters' own parameters, which depend on the area and
        // so are added only while one is shown.
        if (item->getType() == "update_monster" && shownArea() > 0)
            Game::getUser()->getMonsters()->addParamsToAddMonstersQuery(shownArea(), get);
    }
    get.set("itemid", join(ids, ","));
    get.set("cnt", join(counts, ","));
    // A zero area is left out of the query and not sent as 0.
    if (int area = shownArea())
        get.set("area", area);
    ServerRequest{.action = "itemuse", .get = get, .lock = true, .loader = Loader::MOBILE}.send(
        std::move(callback));
}

// A purchase counts as done unless the reply has "error" set; nothing else in the reply is tested.
bool isBought(const Value& reply)
{
    return !reply["error"].isSet();
}

void playPurchase(const Value& reply)
{
    if (isBought(reply))
        Game::getSoundController()->playSoundBuyInShop();
}

void tellBought(const Value& reply, const Ref<Item>& item)
{
    if (isBought(reply))
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::ITEM_BOUGHT, item));
}

}

void Queries::itemUse(const Item& item, int count, OnReply callback)
{
    useItems({{&item, count}}, std::move(callback));
}

void Queries::itemsUse(const std::vector<Item*>& items, OnReply callback)
{
    std::vector<std::pair<const Item*, int>> counted;
    // Each entry counts as one piece and repeats aren't merged: item 12 given twice is sent as
    // "12,12" with the counts "1,1".
    for (const Item* item : items)
        counted.emplace_back(item, 1);
    useItems(counted, std::move(callback));
}

void Queries::itemBuy(const ShopItem& position, OnReply callback, int count, bool needDrop, bool viral)
{
    // Kept in a Ref and captured by the reply callback, so the item is still there when the answer
    // comes, even if the shop position isn't.
    Ref<Item> item(position.getItem());
    Value get = Value::record();
    quests().addParamsToItemBuyQuery(*item, get);
    get.set("itemid", item->getId());
    get.set("prid", position.getId());
    if (viral)
        get.set("itbonus", 1);
    // A single piece is the unspoken default: 1 sends no count, 5 sends cnt=5.
    if (count > 1)
        get.set("cnt", count);
    if (needDrop)
        get.set("drop", 1);
    // The order matters to listeners: the caller handles the reply first, and only then is
    // ITEM_BOUGHT sent, so they see whatever the callback has updated.
    auto onReply = [callback, item](const Value& reply) {
        playPurchase(reply);
        callback(reply);
        tellBought(reply, item);
    };
    ServerRequest::ask("itembuy", get, Callback(onReply), Loader::MOBILE);
}

void Queries::itemBuyAndUse(const ShopItem& position, int count, int useCount, OnReply callback)
{
    Ref<Item> item(position.getItem());
    // Here the caller's callback runs before the sound, the other way round from itemBuy(), but
    // the event still comes last.
    auto onReply = [callback, item](const Value& reply) {
        callback(reply);
        playPurchase(reply);
        tellBought(reply, item);
    };
    // Both counts are sent even when they are 1: "cnt" for how many to buy and "ucnt" for how many
    // of them to use.
    ServerRequest::ask(
        "itembuyuse",
        Value::record(
            {{"itemid", item->getId()}, {"cnt", count}, {"prid", position.getId()}, {"ucnt", useCount}}),
        Callback(onReply), Loader::MOBILE);
}

void Queries::shopBuy(int shopId, const std::string& windowName, OnReply callback)
{
    Value get = Value::record({{"shopid", shopId}});
    if (!windowName.empty())
        get.set("rwrd_win", windowName);
    // Plays the sound on success but sends no ITEM_BOUGHT, since only a shop id is known here and
    // no item.
    auto onReply = [callback](const Value& reply) {
        playPurchase(reply);
        callback(reply);
    };
    ServerRequest{.action = "shopbuy", .get = get, .lock = true}.send(Callback(onReply));
}

void Queries::chargeCollectionRaw(int collectionId, OnReply callback)
{
    Value get = Value::record({{"collid", collectionId}});
    quests().addParamsToChargeCollectionQuery(collectionId, get);
    // Reported before the request leaves, so it happens whatever the server answers.
    if (BUILD_MOBILE)
        Mobile::getGooglePlayGames()->onChargeCollection();
    ServerRequest{.action = "colluse", .get = get, .lock = true, .loader = Loader::MOBILE}.sendRaw(
        std::move(callback));
}

void Queries::playLottery(int itemId, OnReply callback)
{
    Value get = Value::record({{"run_item_id", itemId}});
    // The quests add to the query after the item id is set and before it is sent, as with the
    // purchases.
    quests().addParamsToPlayLottery(get);
    ServerRequest::ask("lottery", get, std::move(callback), Loader::MOBILE);
}

void Queries::questPrizeRaw(int questId, OnReply callback)
{
    ServerRequest{.action = "questpay",
                  .get = Value::record({{"qid", questId}}),
                  .lock = true,
                  .loader = Loader::MOBILE}
        .sendRaw(std::move(callback));
}

void Queries::questProgress(int questGroupId, int questTaskId, int count, OnReply callback)
{
    // All three numbers are sent as given, zero included.
    ServerRequest::ask("questprs",
                       Value::record({{"qgr", questGroupId}, {"qtsk", questTaskId}, {"cnt", count}}),
                       std::move(callback));
}

void Queries::questInitRaw(const std::vector<std::pair<int, int>>& started, bool isBuy, OnReply callback)
{
    // Each quest is paired with its group by a colon, and the pairs are parted by bars: (3, 1) and
    // (4, 2) give "3:1|4:2".
    std::vector<std::string> pairs;
    for (const auto& [quest, group] : started)
        pairs.push_back(std::to_string(quest) + ":" + std::to_string(group));
    Value get = Value::record({{"quests", join(pairs, "|")}});
    // The flag is sent only when true; its absence means no purchase.
    if (isBuy)
        get.set("buy", 1);
    ServerRequest{.action = "questinit", .get = get, .lock = true}.sendRaw(std::move(callback));
}

void Queries::questNull(int questId, int groupId, OnReply callback)
{
    // The query names the group "qgr" and the quest "qid", in the reverse order of the arguments.
    ServerRequest::ask("questnull", Value::record({{"qgr", groupId}, {"qid", questId}}), std::move(callback));
}

void Queries::questEndRaw(const std::string& questGroups, OnReply callback)
{
    // Takes text, not a number as questActivateRaw() does, though both send it as "qgr".
    ServerRequest{.action = "questend", .get = Value::record({{"qgr", questGroups}}), .lock = true}.sendRaw(
        std::move(callback));
}

void Queries::questActivateRaw(int questGroup, OnReply callback)
{
    ServerRequest{.action = "questact",
                  .get = Value::record({{"qgr", questGroup}}),
                  .lock = true,
                  .loader = Loader::MOBILE}
        .sendRaw(std::move(callback));
}

void Queries::getPrizeAdventure(int id, OnReply callback)
{
    ServerRequest::ask("boxrwrd", Value::record({{"id", id}}), std::move(callback));
}

}

/*
 * Keeps how many of each item the player owns and when timed items are free again, and sends the
 * requests to use and buy them. Counts change only through update, which takes them from the
 * server, stores them, and tells quests and collections of what was gained. Using or buying first
 * checks stock or price, then sends a query, and the caller's callback runs once the reply carries
 * no error. The count shown can differ from the one stored, because items still flying across the
 * screen are reckoned in. Rewards in a reply are turned into lists of items by the methods at the
 * end.
 */
#include "userData/items/UserItems.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "game/area/AreaContainer.h"
#include "global/GameChecks.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/windows/InfoWindow.h"
#include "localization/Localization.h"
#include "otherutils/Utils.h"
#include "platform/base/Numbers.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Items.h"
#include "staticData/shop/ShopItem.h"
#include "userData/UserData.h"
#include "userData/collections/UserCollections.h"
#include "userData/monsters/UserMonsters.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

namespace {

const Items& catalogue()
{
    return *Game::getStaticData()->getItems();
}

// Both types change the energy shown, so its counter is brought to the front when they are used.
bool changesEnergy(const Item& item)
{
    return item.getType() == "energy_recovery" || item.getType() == "add_max_energy";
}

// Where the server refused, nothing was taken or given, and nobody may show that it was.
Queries::OnReply unlessRefused(const Callback<const Value&>& callback)
{
    return Callback([callback](const Value& reply) {
        if (!reply["error"].isSet())
            callback(reply);
    });
}

Queries::OnReply unlessRefused(const Callback<>& callback)
{
    // The type is spelled out to reach the overload above, which does the check, instead of this
    // one again.
    return unlessRefused(Callback<const Value&>(Callback([callback](const Value&) { callback(); })));
}

// Shows what came of it, what lay in a box included.
Queries::OnReply onUsed(const Ref<Item>& item, const Callback<>& callback)
{
    // Holds its own references to the item and the callback, as the reply comes after the caller
    // has returned.
    auto show = [item, callback](const Value& reply) {
        MainContainer& screen = *Game::getMainContainer();
        if (HudContainer* hud = screen.getHudContainer(); hud && changesEnergy(*item))
            hud->moveEnergyToTop();
        // The drops are started before the callback runs, so the caller can count on them being on
        // their way.
        if (DropContainer* flying = screen.getDropContainer())
            flying->dropFromServer(reply);
        callback();
    };
    return unlessRefused(Callback<const Value&>(Callback(show)));
}

// Scrolls that call monsters work only where monsters live.
bool canSummon()
{
    // Without an open area there is nowhere to call a monster to, and the answer is no.
    const AreaContainer* area = Game::getMainContainer()->getAreaContainer();
    return area && Game::getUser()->getMonsters()->wasMonstersOnArea(area->getAreaId());
}

void tellNoMonsters()
{
    InfoWindow::ofOk($("attention"), $("summoningNotAvaliable"));
}

Ref<ItemCount> priceOf(const ShopItem& position, int count)
{
    // The position must have a price. One that costs 5 comes to 15 for a count of 3.
    const ItemCount& one = *position.getPrice();
    return make<ItemCount>(Ref(one.getItem()), one.getCount() * count);
}

}

UserItems::UserItems() = default;
UserItems::~UserItems() = default;

void UserItems::update(const Value& counts)
{
    std::vector<Item*> gained;
    for (const auto& [key, value] : counts.entries()) {
        // An empty key has to go before its first letter is read below.
        if (!value.isPresent() || key.empty())
            continue;
        // "12" holds the count of item 12, and "p12" the time at which it is free again. The two
        // may come separately, and each leaves the other part of the record alone.
        bool isTime = key[0] == 'p';
        Item* item = catalogue().getById(Value(isTime ? key.substr(1) : key).toInt());
        if (!item)
            continue;
        if (isTime)
            recordOf(*item).time = value.toUint();
        else if (updateCount(*item, value) > 0)
            Utils::addIfNotExists(gained, item);
    }
    // Waits for the whole reply, so that a collection is judged with every new count in place. Two
    // of its items gained at once still give one event.
    tellFullCollections(gained);
}

int UserItems::updateCount(Item& item, const Value& count)
{
    MainContainer* screen = Game::getMainContainer();
    if (DropContainer* flying = screen ? screen->getDropContainer() : nullptr)
        flying->removeFakeItems(item);
    // What the start brings is no gain.
    bool isPlaying = Game::isLoaded() && Game::getUser()->isReady();
    // Must come before the new count is stored, since getCount reads the old one. With nothing in
    // flight, going from 3 to 5 gains 2, and from 5 to 3 gives -2, which no quest hears of. The
    // difference is taken in double, where two ints can't overflow.
    int gain = isPlaying ? cut(static_cast<double>(count.toInt()) - getCount(&item)) : 0;
    recordOf(item).count = count.toInt();
    if (BUILD_MOBILE && &item == catalogue().getExpItem())
        Mobile::getGooglePlayGames()->onExpChanged();
    // The count is already stored here, so a quest that asks for it sees the new one.
    if (gain > 0)
        Game::getUser()->getQuests()->onGetItem(item.getId(), gain);
    return gain;
}

void UserItems::tellFullCollections(const std::vector<Item*>& gained) const
{
    std::vector<Collection*> full;
    for (const Item* item : gained) {
        Collection* collection = item->getCollection();
        // The item that charges a collection isn't part of the set, so gaining it can't complete
        // one.
        if (collection && !item->getChargeOfCollection() &&
            Game::getUser()->getCollections()->isCompleteItems(*collection))
            Utils::addIfNotExists(full, collection);
    }
    for (Collection* collection : full)
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::COLLECTION_FULL, Ref(collection)));
}

UserItem& UserItems::recordOf(Item& item)
{
    // Creates the record if there is none, unlike find. The item is set each time, because
    // getTrophiesCount reads it from every record without a check.
    UserItem& record = all[item.getId()];
    record.item = Ref(&item);
    return record;
}

const UserItem* UserItems::find(const Item* item) const
{
    auto found = item ? all.find(item->getId()) : all.end();
    return found == all.end() ? nullptr : &found->second;
}

int UserItems::getCount(const Item* item, bool real) const
{
    if (!item)
        return 0;
    // Energy isn't kept in the records here, so its count comes from the user data.
    if (item == catalogue().getEnergyItem())
        return Game::getUser()->getEnergy();
    const UserItem* owned = find(item);
    int count = owned ? owned->count : 0;
    // A timed item with none in stock still counts as 1 once its wait is over, or if it has no
    // record yet. During the wait it is 0. Flying items aren't reckoned in for these.
    if (item->getResetTime() > 0)
        return count != 0 ? count : getTimeLeft(*item) == 0;
    MainContainer* screen = real ? nullptr : Game::getMainContainer();
    // What is still flying isn't shown as owned yet, while fake items count ahead of the server:
    // 10 stored, 3 dropped and 1 fake give 8. The result never goes below 0.
    if (const DropContainer* flying = screen ? screen->getDropContainer() : nullptr)
        count = cut(std::max(0.0, static_cast<double>(count) - flying->getDroppedItemsCount(*item) +
                                      flying->getFakeItemsCount(*item)));
    return count;
}

int UserItems::getTimeLeft(const Item& item) const
{
    const UserItem* owned = find(&item);
    // An item that has no reset time or was never recorded has nothing to wait for.
    return item.getResetTime() > 0 && owned ? GameTimer::secondsUntil(owned->time) : 0;
}

int UserItems::getTrophiesCount() const
{
    // Counts kinds, not copies: an album owned twice adds one.
    return static_cast<int>(std::ranges::count_if(
        all, [](const auto& entry) { return entry.second.item->getType() == "coll_album"; }));
}

bool UserItems::itemUse(Item& item, int count, Callback<> callback)
{
    // Checks for one item times the count. The result of this method says whether a request was
    // sent, not whether the server agreed to it.
    if (!Game::getChecks()->enaughItem(make<ItemCount>(Ref(&item), 1).get(), count))
        return false;
    if (item.getType() == "update_monster" && !canSummon()) {
        tellNoMonsters();
        return false;
    }
    Queries::itemUse(item, count, onUsed(Ref(&item), callback));
    return true;
}

void UserItems::itemBuy(ShopItem& position, int count, Callback<> callback)
{
    // Keeps the position alive until the price check lets the purchase go ahead.
    auto buy = [position = Ref(&position), count, callback] {
        Queries::itemBuy(*position, unlessRefused(callback), count);
    };
    Game::getChecks()->price(*priceOf(position, count), {.onEnough = Callback(buy)});
}

void UserItems::buyShopItem(ShopItem& position, int count, Callback<> callback)
{
    // Goes by the answer of the check at once, where itemBuy hands over what to do when there is
    // enough. If it fails, no request is sent and the callback isn't called.
    if (!Game::getChecks()->price(*priceOf(position, count)))
        return;
    Queries::itemBuy(position, unlessRefused(callback), count, true);
}

void UserItems::useOrBuy(Item& item, Callback<> callback)
{
    // A timed item whose wait is over counts as 1, so it is used for free and not bought.
    if (getCount(&item) > 0) {
        itemUse(item, 1, std::move(callback));
        return;
    }
    const ShopItem* position = item.getPriceForOne();
    // What isn't sold by the piece can't be bought here, and the callback is then never called.
    if (!position || !position->getPrice())
        return;
    auto buy = [this, item = Ref(&item), callback] { itemBuyAndUse(*item, callback); };
    Game::getChecks()->price(*position->getPrice(), {.onEnough = Callback(this, buy)});
}

// One request both buys and uses, so no reply has to be awaited in between. Does nothing for an
// item without a price for one.
void UserItems::itemBuyAndUse(Item& item, Callback<> callback)
{
    // Whether the player can pay was checked, with what still flies to its counter.
    if (ShopItem* position = item.getPriceForOne())
        Queries::itemBuyAndUse(*position, 1, 1, onUsed(Ref(&item), callback));
}

ItemCounts UserItems::getDroppedItemsFromServer(const Value& reply, std::string_view dropKey)
{
    // The counts lie one level deeper here, under "item" of the given key, while those for a
    // window lie directly under its name in "drop".
    return getDroppedItemsFromObject(reply[dropKey]["item"]);
}

ItemCounts UserItems::getDroppedItemsForWindowFromServer(const Value& reply, std::string_view windowName)
{
    return getDroppedItemsFromObject(reply["drop"][windowName]);
}

ItemCounts UserItems::getDroppedItemsFromObject(const Value& counts)
{
    ItemCounts dropped;
    // An id that the catalogue doesn't know is logged and left out, so the list may be shorter
    // than the reply. A count of 0 stays in.
    for (const auto& [id, count] : counts.entries())
        if (Item* item = catalogue().getById(Value(id).toInt()))
            dropped.push_back(make<ItemCount>(Ref(item), count.toInt()));
        else
            log("ERROR: no item of a reward " + id);
    return dropped;
}

}

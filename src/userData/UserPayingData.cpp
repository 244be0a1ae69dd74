/*
 * Records the time of the last payment and shows what a payment brought. A notice that comes
 * before the game is loaded is put aside whole, and `onGameLoad` shows it later. Bought items stay
 * out of the player's counts until the result window closes.
 */
#include "userData/UserPayingData.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "gui/windows/community/CommunityPayWindow.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "staticData/items/Item.h"
#include "userData/UserData.h"
#include "userData/drops/DelayDrop.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

namespace {

// Replies that came while the game was loading, some of them before its player was there.
PerLoad<Value> held{[] { return Value::list(); }};

// What the result window will credit when it closes must not be there before.
void holdBack(const Value& reply)
{
    DelayDrop* drop = Game::getUser()->getDelayDropHelper()->getDropForWindow("PayInfoWindow");
    Value items = reply["user"]["items"];
    if (!drop || !items.isPresent())
        return;
    // If the reply states 50 of an item and the window will credit 20, 30 is written. Items the
    // reply doesn't state are left out.
    for (const Ref<ItemCount>& entry : drop->itemsToInventory())
        if (int id = entry->getItem()->getId(); items[id].isPresent())
            items.set(id, items[id].toInt() - entry->getCount());
    // No drop is parsed here, since the one for the window is already held.
    Game::getUser()->changeUserDataFromServer(Value::record({{"user", Value::record({{"items", items}})}}),
                                              false);
}

// A level that stands still for want of moves goes on with them.
void goOnWith(const Value& bought)
{
    for (const Ref<ItemCount>& entry : UserItems::getDroppedItemsFromObject(bought)) {
        Item* item = entry->getItem();
        // Fetched anew for each item, as buying one may have closed the window.
        GameTargetsFailWindow2* waiting = GameTargetsFailWindow2::getInstance();
        if (waiting && (item->getType() == "addmoves" || item->getType() == "addtimes"))
            waiting->onBuyItem(*item);
    }
}

void flyFromMiddle(const Value& items)
{
    if (DropContainer* flying = Game::getMainContainer()->getDropContainer())
        flying->dropItems(UserItems::getDroppedItemsFromObject(items));
}

}

void UserPayingData::update(const Value& reply)
{
    if (Value time = reply["user"]["tpay"]; time.isPresent())
        lastPayingTime = time.toUint();
    payment(reply);
}

void UserPayingData::onGameLoad()
{
    // The list is emptied before it is walked. This must run once the game counts as loaded, or
    // `payment` would put each reply back.
    for (const Value& reply : std::exchange(*held, Value::list()).values())
        payment(reply);
}

void UserPayingData::payment(const Value& reply)
{
    // One reply leads to one kind of show: a purchase goes before a drop, and a drop before gifts
    // of the community.
    Value bought = reply["payment"];
    Value dropped = reply["payment_drop"];
    Value gifts = reply["cmmnt_drop"];
    if (!bought.isSet() && !dropped.isSet() && !gifts.isSet())
        return;
    if (!Game::isLoaded()) {
        held->add(reply);
        return;
    }
    if (bought.isSet()) {
        holdBack(reply);
        // The callback keeps its own `bought`, because it runs after this method has returned.
        PayInfoWindow::of(reply, false, Callback([bought] { goOnWith(bought); }));
    } else if (dropped.isSet()) {
        flyFromMiddle(dropped);
    } else {
        for (const Value& gift : gifts.values())
            CommunityPayWindow::of(UserItems::getDroppedItemsFromObject(gift["items"]), gift["info"]);
    }
}

}

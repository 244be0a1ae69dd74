#pragma once

#include "platform/base/Callback.h"
#include "staticData/items/ItemCount.h"

#include <map>
#include <string>

namespace quenbrook {

class ShopItem;

// What the player owns of an item.
struct UserItem {
    Ref<Item> item;
    int count = 0;
    // End of its reset time in server seconds.
    unsigned time = 0;
};

// The player's inventory, as the server told it last. Using and buying change it only by the reply.
class UserItems : public Disposable {
public:
    UserItems();
    ~UserItems() override;

    // Counts by item id, and after "p" the end of its reset time.
    void update(const Value& counts);

    // By item id.
    const std::map<int, UserItem>& getAll() const { return all; }
    // As it is shown: without what still flies to its counter. With `real` as the server holds it.
    int getCount(const Item* item, bool real = false) const;
    // Seconds until an item that comes back by itself is there again.
    int getTimeLeft(const Item& item) const;
    bool wasInInventory(const Item* item) const { return find(item) != nullptr; }
    int getTrophiesCount() const;

    // Their callbacks run when it was done, never after a refusal.
    //
    // True when the server was asked.
    bool itemUse(Item& item, int count, Callback<> callback = {});
    void itemBuy(ShopItem& position, int count, Callback<> callback = {});
    // The pieces come as a drop.
    void buyShopItem(ShopItem& position, int count, Callback<> callback = {});
    void itemBuyAndUse(Item& item, Callback<> callback);
    // Uses a piece; whoever has none buys it first.
    void useOrBuy(Item& item, Callback<> callback);

    // What a reply drops, at once or for a window.
    static ItemCounts getDroppedItemsFromServer(const Value& reply, std::string_view dropKey = "drop");
    static ItemCounts getDroppedItemsForWindowFromServer(const Value& reply, std::string_view windowName);
    static ItemCounts getDroppedItemsFromObject(const Value& counts);

private:
    UserItem& recordOf(Item& item);
    const UserItem* find(const Item* item) const;
    // How many pieces are new.
    int updateCount(Item& item, const Value& count);
    void tellFullCollections(const std::vector<Item*>& gained) const;

    std::map<int, UserItem> all;
};

}

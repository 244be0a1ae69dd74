#pragma once

#include "staticData/items/ItemCount.h"

#include <map>

namespace quenbrook {

// A reward that waits for its window to close.
struct DelayDrop {
    // Item ids with counts.
    Value totalItemsToObject() const;
    // Those that reach the inventory only when the window closes.
    ItemCounts itemsToInventory() const;
    ItemCount* getItemCountByItem(const Item* item) const;

    ItemCounts totalItems = {};
    // Credited by the reply already.
    std::vector<Item*> alreadyInInventory = {};
    // Goes into the player's state together with the items.
    Value params = {};
};

// The rewards that wait, by the name of the window that shows them.
class DelayDropHelper : public Counted {
public:
    // The counts of a later reply include what still waits here, and a new level's experience is off them
    // before its window has taken it off.
    void keepBack(const Value& reply) const;
    // Takes the drops out of a reply, and credits in it what needs no window.
    void collect(const Value& reply);
    // More for a window that has a drop adds up.
    void addDropObject(const std::string& windowName, DelayDrop drop);
    DelayDrop* getDropForWindow(const std::string& windowName);
    DelayDrop* getDropForLevelUpWindow(int level);
    void deleteDrop(const std::string& windowName) { all.erase(windowName); }

    static bool canApplyItem(const Item& item);
    static bool canStoreInInventory(const Item& item);
    // Some windows let their items fly by themselves.
    static bool needDropInWindow(const std::string& windowName);
    static bool isLevelupWindow(const std::string& windowName);

private:
    std::map<std::string, DelayDrop> all;
};

}

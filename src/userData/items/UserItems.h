#pragma once

#include "platform/base/Disposable.h"

#include <map>

namespace quenbrook {

class Item;

// What the player owns of an item.
struct UserItem {
    int count = 0;
    // End of its reset time in server seconds.
    unsigned time = 0;
};

// The player's inventory.
class UserItems : public Disposable {
public:
    UserItems();
    ~UserItems() override;

    const std::map<Ref<Item>, UserItem>& getAll() const { return all; }
    // As it is shown; with `real` as the server holds it.
    int getCount(const Item* item, bool real = false) const;
    bool wasInInventory(const Item* item) const;

private:
    std::map<Ref<Item>, UserItem> all;
};

}

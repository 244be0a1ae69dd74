#pragma once

#include "staticData/items/Item.h"

namespace quenbrook {

// So many pieces of an item: every price, reward and need.
class ItemCount {
public:
    ItemCount(Item* item, int count) : item(item), count(count) {}

    Item* getItem() const { return item.get(); }
    int getCount() const { return count; }
    void setItem(Item* value) { item = Ref(value); }
    void setCount(int value) { count = value; }

private:
    Ref<Item> item;
    int count;
};

}

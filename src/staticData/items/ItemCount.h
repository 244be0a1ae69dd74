#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <vector>

namespace quenbrook {

class Item;

// An item with a count: every price, reward, drop entry and requirement. Lists hand out their own
// objects, so a change is seen in the list.
class ItemCount : public Counted {
public:
    ItemCount(Ref<Item> item, int count);
    ~ItemCount() override;

    Item* getItem() const { return item.get(); }
    void setItem(Ref<Item> value);
    int getCount() const { return count; }
    void setCount(int value) { count = value; }

private:
    Ref<Item> item;
    int count;
};

using ItemCounts = std::vector<Ref<ItemCount>>;

// 0 when it isn't among them.
int countIn(const ItemCounts& counts, const Item& item);

// With free-form data for whoever shows it; `delay` holds the icon back for so many seconds.
class ItemCountExtra : public ItemCount {
public:
    ItemCountExtra(Ref<Item> item, int count, Value data);

    const Value data;
};

}

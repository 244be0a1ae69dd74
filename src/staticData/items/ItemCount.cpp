#include "staticData/items/ItemCount.h"

#include "staticData/items/Item.h"

namespace quenbrook {

ItemCount::ItemCount(Ref<Item> item, int count) : item(std::move(item)), count(count) {}

ItemCount::~ItemCount() = default;

void ItemCount::setItem(Ref<Item> value)
{
    item = std::move(value);
}

int countIn(const ItemCounts& counts, const Item& item)
{
    for (const Ref<ItemCount>& entry : counts)
        if (entry->getItem() == &item)
            return entry->getCount();
    return 0;
}

ItemCountExtra::ItemCountExtra(Ref<Item> item, int count, Value data)
    : ItemCount(std::move(item), count), data(std::move(data))
{
}

}

#pragma once

#include "staticData/items/ItemCount.h"

namespace quenbrook {

struct GiftType {
    static constexpr int MONEY = 1;
    static constexpr int INVENTORY = 2;
    static constexpr int FREE = 3;
};

// Whether and how an item can be asked from friends or given.
class GiftInfo {
public:
    GiftInfo(const Value& record, Item& item);

    int getType() const { return type; }
    Item* getItem() const { return &item; }
    int getLevel() const { return level; }
    void setLevel(int value) { level = value; }
    // None when the gift has no price.
    ItemCount* getPrice() const { return price.get(); }
    bool isEnable() const { return true; }

private:
    Item& item;
    int type;
    int level;
    Ref<ItemCount> price;
};

}

#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class Item;
class ItemCount;
class Value;

class DropContainer : public Sprite {
public:
    // How many pieces of it still fly to their counter.
    int getDroppedItemsCount(const Item& item) const;
    // Flies the items of a drop from the middle of the screen to their counters.
    void dropFromServer(const Value& data, bool canBeOffer = false, bool checkWindows = true);
    void dropItem(const ItemCount& itemCount, const Point& point);
};

}

#pragma once

#include "staticData/items/ItemCount.h"

namespace quenbrook {

class Map;
class QuestGroup;

// What the player gathers around a special place.
class GameOffer : public Counted {
public:
    explicit GameOffer(const Value& record);
    ~GameOffer() override;

    int getId() const { return id; }
    // None when its record names no place that there is.
    Map* getMap() const { return map.get(); }
    Item* getPrizeItem() const { return prizeItem.get(); }
    // Or none.
    QuestGroup* getQuestGroup() const { return questGroup.get(); }
    // Who assembled it needs the other parts no more. Or none.
    Item* getRelic() const { return relic.get(); }

    // What is needed: for the offer itself, to open the place, and once that is open
    const ItemCounts& getNeedItems() const { return needItems; }
    const ItemCounts& getOtherNeedItems() const { return otherNeedItems; }
    const ItemCounts& getAfterOpenItems() const { return afterOpenItems; }
    // In this order.
    ItemCounts getAllNeedItems() const;
    bool isNeedItem(const Item& item) const { return contains(needItems, item); }
    bool isOtherNeedItem(const Item& item) const { return contains(otherNeedItems, item); }
    bool isAfterOpenItem(const Item& item) const { return contains(afterOpenItems, item); }
    int getNeedItemCount(const Item& item) const;

    // With which the place opens; or none.
    Item* getOpenMapItem() const;
    bool isOpenMapItem(const Item& item) const { return getOpenMapItem() == &item; }

private:
    static bool contains(const ItemCounts& counts, const Item& item);
    void readItems(const Value& record);
    void readParts();

    int id;
    Ref<Map> map;
    Ref<Item> prizeItem;
    Ref<QuestGroup> questGroup;
    Ref<Item> relic;
    ItemCounts needItems;
    ItemCounts otherNeedItems;
    ItemCounts afterOpenItems;
};

}

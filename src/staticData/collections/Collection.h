#pragma once

#include "staticData/items/ItemCount.h"

#include <string>

namespace quenbrook {

class Area;
class Drop;
class Quest;

struct CollectionType {
    static constexpr int ARTIFACT = 1;
    static constexpr int RELIC = 2;
};

// Parts that the player gathers and assembles, with charges, into one result item.
class Collection : public Counted {
public:
    // Slots on a page of the book
    static constexpr int MAX_ITEMS = 5;
    static constexpr int MAX_CHARGE = 2;

    // Without a record it is an empty collection that stands for none.
    explicit Collection(const Value& record);
    ~Collection() override;
    static Ref<Collection> NULL_COLLECTION() { return make<Collection>(Value()); }

    int getId() const { return id; }
    int getType() const { return type; }
    const ItemCounts& getItems() const { return items; }
    const ItemCounts& getCharge() const { return charge; }
    Item* getResultItem() const { return resultItem.get(); }
    std::string getName() const;
    int getNeedCountByItem(const Item& item) const;
    int getNeedChargeCountByItem(const Item& item) const;

    // What must be reached before it can be assembled; none where nothing must.
    Area* getNeedArea() const { return needArea.get(); }
    int getNeedPortal() const { return needPortal; }
    Quest* getNeedQuest() const;

    // How many parts the player has, and how many there are.
    int getFoundItemsCount() const;
    int getFoundItemsMax() const { return maxCount; }

    // The prize
    Drop* getDrop() const { return drop.get(); }
    int getPrizeMoney1() const;
    int getPrizeExp() const;
    std::string getBonusText() const;

private:
    void readParts(const Value& record);
    void readCharges(const Value& record);

    int id = -1;
    int maxCount = 0;
    Ref<Drop> drop;
    Ref<Item> resultItem;
    int type = 0;
    int needQuestId = 0;
    Ref<Area> needArea;
    int needPortal = 0;
    int patchId = 0;
    ItemCounts items;
    ItemCounts charge;
};

}

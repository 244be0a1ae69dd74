#pragma once

#include "global/Settings.h"
#include "staticData/items/ItemCount.h"

#include <string>

namespace quenbrook {

class Area;
class Drop;

// A place of the world map, where levels are played.
class Map : public Counted {
public:
    // Where the tutorial leads
    static constexpr int CABINET = 1;
    static constexpr int LIBRARY = 3;
    static constexpr int PODZEMELYE = 4;

    explicit Map(const Value& record);
    ~Map() override;

    int getId() const { return id; }
    std::string getName() const;
    // None when its record names a land that there isn't.
    Area* getArea() const { return area.get(); }
    // 0 without one.
    int getAreaId() const;

    // Its picture, by which its land's art names it too.
    int getTVid() const { return tvId; }
    Ref<ClipLoader> getMapMovie(double scale = 1, Settings::OnPicture onLoad = {}) const;

    // What opens it
    int getOpenLevel() const { return openLevel; }
    // In premium currency, 0 without a price.
    int getOpenMoney2() const;
    // Using it opens the place; none where no item does.
    Item* getOpenItem() const { return openItem.get(); }
    const ItemCounts& getOpenItems() const { return openItems; }
    uint32_t getOpenTime() const { return openTime; }
    int getCanBuyLevel() const { return canBuyLevel; }
    int getInMoney1() const { return inMoney1; }
    int getInMoney2() const { return inMoney2; }

    // What a level costs. A phenomenon takes more: see `UserMap`.
    int getNeedEnergy() const { return needEnergy; }
    const ItemCounts& getEnterItems() const { return enterItems; }
    int getInItemCount() const;

    // What a won level gives, and what the player's buffs add to it
    int getPrizeExp() const;
    int getPrizeExpBonus() const;
    int getPrizeMoney1() const;
    int getPrizeMoney1Bonus() const;
    Item* getTrophyItem() const { return trophyItem.get(); }

private:
    int id;
    int tvId;
    int needEnergy;
    int openLevel;
    Ref<ItemCount> openPrice;
    int canBuyLevel;
    int inMoney1;
    int inMoney2;
    Ref<Area> area;
    uint32_t openTime;
    Ref<Drop> reward;
    ItemCounts enterItems;
    Ref<Item> openItem;
    Ref<Item> trophyItem;
    ItemCounts openItems;
};

}

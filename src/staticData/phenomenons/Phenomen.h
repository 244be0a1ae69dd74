#pragma once

#include "platform/base/Promise.h"
#include "staticData/items/ItemCount.h"

#include <optional>
#include <string>

namespace quenbrook {

class ClipAnim;
class Drop;
class MapMode;

// A guest who settles on a place and changes its mode until an item drives it away.
class Phenomen : public Counted {
public:
    explicit Phenomen(const Value& record);
    ~Phenomen() override;

    int getId() const { return id; }
    std::string getName() const;
    std::string getDescription() const;
    MapMode* getMode() const { return mode.get(); }
    // What a level costs more under it.
    int getEnergy() const { return energy; }
    int getTime() const { return time; }
    Item* getKickItem() const { return kickItem.get(); }

    // At a friend's
    const ItemCounts& getFriendKickItemCounts() const { return friendKickItems; }
    int getFriendPrice1() const { return friendPrice1; }
    int getFriendPrice2() const { return friendPrice2; }
    ItemCounts getCanFriendFindItems() const;

    Ref<ClipAnim> getAnim() const;
    Ref<ClipAnim> getAnimForEnter() const;

    // The tutorial tells of it once it has shown up on the map.
    void onPhenomCome() { tutor.emplace(); }
    bool isNeedTutor() const { return tutor.has_value(); }
    void onTutorPass();

private:
    int id;
    int energy;
    int time;
    Ref<Item> kickItem;
    Ref<MapMode> mode;
    std::vector<Ref<Drop>> friendDrops;
    int friendPrice1;
    int friendPrice2;
    ItemCounts friendKickItems;
    std::optional<Deferred<>> tutor;
};

}

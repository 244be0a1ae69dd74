#pragma once

#include "staticData/items/ItemCount.h"

#include <string>

namespace quenbrook {

class Clip;

// A monster that visits the world map, with what it needs and what it drops.
class Monster : public Counted {
public:
    std::string getName() const;
    // Its picture, 128 wide at scale 1.
    Ref<Clip> getIcon(double scale = 1) const;
    ItemCounts getCanFindItems(bool isFriend = false, bool checkLocked = true) const;
    ItemCounts getNeedItemCounts(bool isFriend) const;
    int getNeedEnergy() const;
};

}

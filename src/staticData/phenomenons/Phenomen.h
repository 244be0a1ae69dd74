#pragma once

#include "staticData/items/ItemCount.h"

#include <string>

namespace quenbrook {

// A guest who settles on a place until an item drives it away.
class Phenomen : public Counted {
public:
    std::string getName() const;
    Item* getKickItem() const;
    ItemCounts getFriendKickItemCounts() const;
    ItemCounts getCanFriendFindItems() const;
};

}

#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class Item;
class Quest;

// The player's quest book.
class UserQuests : public Counted {
public:
    // The first quest with an unfinished task that needs the item, or none.
    Quest* hasItemInActiveTasks(const Item& item) const;
};

}

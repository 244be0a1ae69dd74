#pragma once

#include "staticData/items/ItemCount.h"

namespace quenbrook {

// The presents for coming back day after day.
class UserMarathon {
public:
    void update(const Value& user);

    // The present of this day waits.
    bool isFirstTimeInDay() const { return firstTimeInDay; }
    void onTakeBonus() { firstTimeInDay = false; }
    int getAllDay() const { return allDay; }
    ItemCount* getBonus() const { return bonus.get(); }

private:
    bool firstTimeInDay = false;
    int allDay = 0;
    Ref<ItemCount> bonus;
};

}

#pragma once

#include "staticData/items/ItemCount.h"

namespace quenbrook {

// What a won duel gives. It is shown back on the league's path, when the duel itself is gone.
class PVPReward {
public:
    PVPReward(int stepBefore, const Value& reply);

    // The step on which the duel was won.
    int getStepBefore() const { return stepBefore; }
    // From the moment on that the path stands. Then the counters and new levels may show, too.
    void present() const;

private:
    void give(int stepWon) const;

    int stepBefore;
    ItemCounts items;
};

}

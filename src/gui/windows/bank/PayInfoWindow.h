#pragma once

#include "platform/base/Callback.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class Value;

// Shows what a purchase, or an advert, brought.
class PayInfoWindow {
public:
    // Calls back when it closes, and at once for what needs no window.
    static void of(const Value& reply, bool byAd = false, Callback<> onClose = {});
    // What an advert added to a prize.
    static void ofDoubleReward(const ItemCounts& rewards);
};

}

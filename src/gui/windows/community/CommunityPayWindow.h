#pragma once

#include "staticData/items/ItemCount.h"

namespace quenbrook {

// Gifts that somebody's purchase brought their whole community.
class CommunityPayWindow {
public:
    static void of(const ItemCounts& items, const Value& payer);
};

}

#pragma once

#include "staticData/items/ItemCount.h"

namespace quenbrook {

// How catalogues write a price: {"1": {id, cnt}}. None where it costs nothing.
Ref<ItemCount> priceOf(const Value& its);

}

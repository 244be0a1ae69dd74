#pragma once

#include "platform/base/Geometry.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class Item;

// An item's icon flies over the stage and leaves sparks; it fades where it lands. Nobody needs to wait for
// it.
Promise<> flyItem(const Item& item, Point from, Point middle, Point to);

}

#pragma once

#include "staticData/items/ItemCount.h"

namespace quenbrook {

class Clip;

// What every member of a community gets, side by side in the middle of a place that is 660 wide.
void drawGiftRow(Clip& holder, const ItemCounts& items);

}

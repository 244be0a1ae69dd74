#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class Clip;
class ItemCount;

// What was given, with "x5" in its corner.
Ref<Clip> prizeIcon(const ItemCount& prize);

}

#pragma once

#include "platform/display/DisplayObjectContainer.h"

namespace quenbrook {

// A plain container.
class Sprite : public DisplayObjectContainer {};

}

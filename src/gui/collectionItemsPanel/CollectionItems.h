#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class CollectionItems : public Sprite {
public:
};

}

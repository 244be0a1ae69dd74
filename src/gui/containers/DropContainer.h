#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class DropContainer : public Sprite {
public:
};

}

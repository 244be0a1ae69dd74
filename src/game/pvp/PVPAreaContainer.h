#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class PVPAreaContainer : public Sprite {
public:
};

}

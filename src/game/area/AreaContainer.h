#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class AreaContainer : public Sprite {
public:
    void unload();
    void free();
};

}

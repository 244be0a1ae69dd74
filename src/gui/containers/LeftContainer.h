#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class LeftContainer : public Sprite {
public:
    void onStageResize();
};

}

#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class HudContainer : public Sprite {
public:
    void onStageResize();
    void updateCommunity();
};

}

#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class HudContainer : public Sprite {
public:
    void onStageResize();
    void updateCommunity();
    // Above the windows, so that a change of energy is seen.
    void moveEnergyToTop();
};

}

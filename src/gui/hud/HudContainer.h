#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class HudBottom;
class HudExpAndEnergy;
class HudMoneyPanel;
class PVPRightPanel;

class HudContainer : public Sprite {
public:
    HudMoneyPanel* getMoneyPanel() const;
    HudExpAndEnergy* getExpAndEnergyPanel() const;
    HudBottom* getBottomPanel() const;
    // None outside the area of duels.
    PVPRightPanel* getPVPRightPanel() const;

    void onStageResize();
    void updateCommunity();
    // Above the windows, so that a change of energy is seen.
    void moveEnergyToTop();
};

}

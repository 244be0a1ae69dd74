#pragma once

#include "otherutils/IFinalizable.h"
#include "platform/display/Sprite.h"

namespace quenbrook {

class PVPFightController;

// Compares the scores of a fight.
class PVPProgressPanel : public Sprite, public IFinalizable {
public:
    explicit PVPProgressPanel(PVPFightController& fight);
    void free() override;
    void onStageResize();
};

}

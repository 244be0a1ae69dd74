#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The player's medals, shown in the area of duels.
class PVPMedalsPanel : public Clip {
public:
    void show();
    void hide();
    void onUserUpdate();
    void onStageResize();
};

}

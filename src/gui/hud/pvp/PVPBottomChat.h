#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The last lines of the guild's chat, in the bottom bar.
class PVPBottomChat : public Clip {
public:
    void onStageResize();
    void onUserUpdate();
};

}

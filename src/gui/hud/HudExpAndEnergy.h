#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The player's level, experience and energy.
class HudExpAndEnergy : public Clip {
public:
    // Its layout.
    Clip* getContent() const;
};

}

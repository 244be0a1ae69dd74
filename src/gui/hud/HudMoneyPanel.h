#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The money that the player has.
class HudMoneyPanel : public Clip {
public:
    // Its layout.
    Clip* getContent() const;
};

}

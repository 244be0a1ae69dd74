#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The league beside the road of duels.
class PVPRightPanel : public Clip {
public:
    // Its layout.
    Clip* getContent() const;
};

}

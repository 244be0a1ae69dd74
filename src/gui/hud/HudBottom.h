#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The bar along the lower edge of the screen.
class HudBottom : public Clip {
public:
    // Its layout.
    Clip* getContent() const;
};

}

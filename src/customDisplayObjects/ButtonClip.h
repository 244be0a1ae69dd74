#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// Shows the hand cursor from the start.
class ButtonClip : public Clip {
protected:
    void onMade() override;
};

}

#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// The community's place in the race that is over, and what the player gets for it.
class RacingResultRewardWindow : public CommonWindow {
public:
    static void of();
};

}

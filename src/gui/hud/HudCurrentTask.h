#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The race's task that the player is at, on the guild's button.
class HudCurrentTask : public Clip {
public:
    explicit HudCurrentTask(Clip& bar) {}
    void onStageResize(Clip& bar);
};

}

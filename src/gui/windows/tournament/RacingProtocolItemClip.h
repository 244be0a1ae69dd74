#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class RacingTask;

// A row of the player's own list: a task and what became of it.
class RacingProtocolItemClip : public Clip {
public:
    static constexpr double HEIGHT = 100;

    // Rows are counted from 0.
    RacingProtocolItemClip(int row, const RacingTask& task);
};

}

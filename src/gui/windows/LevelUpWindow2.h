#pragma once

#include "platform/base/Callback.h"

namespace quenbrook {

class Value;

class LevelUpWindow2 {
public:
    // Waits in the queue of windows. The drop is what the level brought.
    static void of(int level, const Value& drop, Callback<> onClose = {});
};

}

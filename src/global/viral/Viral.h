#pragma once

#include "platform/base/Callback.h"

namespace quenbrook {

// What the player tells his friends. Each calls back however that went, and at once where there is no way to
// tell.
struct Viral {
    static void levelUp(Callback<> callback);
};

}

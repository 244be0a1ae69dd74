#pragma once

#include "platform/base/Callback.h"

#include <string>
#include <vector>

namespace quenbrook {

// A screen of the system that covers the game: a store, an advert, a login. While it is open the application
// is not active; that it becomes so again is certain, whatever comes of the operation.
class NativeScreen {
public:
    // Opens one and lets somebody choose; a run without a window takes the first choice at once. What an
    // extension sends from `onChoice` is heard after the activation.
    static void ask(std::string text, std::vector<std::string> choices, Callback<int> onChoice);
    // Opens and closes one.
    static void pass();
};

}

#pragma once

#include "platform/base/Callback.h"

#include <concepts>

namespace quenbrook {

// Work for a later turn of the loop, in the order in which it was given. Each run of the application has
// its own queue.
class Turns {
public:
    static void later(Callback<> work);
    template <std::invocable Function>
    static void later(Function function)
    {
        later(Callback<>(Callback(std::move(function))));
    }

    // Called by the loop once a turn. What is added meanwhile waits for the next one.
    static void run();
    static bool isEmpty();
};

}

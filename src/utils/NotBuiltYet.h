#pragma once

#include "platform/base/Callback.h"

#include <string_view>

namespace quenbrook {

// Stands in the body of an operation whose class a later step brings: tells the name once and answers
// with the least.
void notBuiltYet(std::string_view name);

// The same for an operation that was given a completion callback: it is called on the next turn, so that
// no flow hangs on it.
void notBuiltYet(std::string_view name, Callback<> onComplete);

}

#pragma once

#include "platform/base/Value.h"

namespace quenbrook {

// Marks at the head of a line.
inline constexpr auto ERROR = "[ERROR]";
inline constexpr auto INFO = "[INFO]";

void writeLog(std::initializer_list<Value> values);

// Appends one line of these values to the run's log. Keys, tokens and signed addresses must not get there.
template <typename... T>
void log(const T&... values)
{
    writeLog({Value(values)...});
}

}

#pragma once

#include "platform/base/Value.h"

namespace quenbrook {

// Reads an entry of a record into a member. Without the entry the member keeps what it holds, and the answer
// is false.
template <typename T>
bool take(const Value& record, const ValueKey& key, T& member)
{
    const Value entry = record[key];
    if (!entry.isPresent())
        return false;
    if constexpr (std::same_as<T, Value>)
        member = entry;
    else if constexpr (std::same_as<T, std::string>)
        member = entry.toText();
    else if constexpr (std::same_as<T, bool>)
        member = entry.toInt() > 0;
    else if constexpr (std::same_as<T, uint32_t>)
        member = entry.toUint();
    else if constexpr (std::floating_point<T> || std::same_as<T, int64_t>)
        member = static_cast<T>(entry.toReal());
    else
        member = static_cast<T>(entry.toInt());
    return true;
}

}

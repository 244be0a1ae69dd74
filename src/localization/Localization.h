#pragma once

#include "platform/base/Run.h"
#include "platform/base/Value.h"

namespace quenbrook {

// All texts that the player sees, by key. A text may have variants, of which every lookup picks one, and
// placeholders "@1", "@2" and so on.
class Localization {
public:
    static std::string $(std::string_view key, std::initializer_list<Value> arguments = {});
    static bool exists(std::string_view key);

    // Adds the texts of a record {key: text} and replaces those of the same keys.
    static void init(const Value& texts, std::string_view locale = {});
    // The same for the texts that answer when the others lack a key.
    static void init_en(const Value& texts);

    // Statistics: which keys have been looked up since the last report.
    inline static const PerRun<bool> COUNT_LANG;
    static const std::vector<std::string>& newKeys();
    static void onSendCount();
};

// The text of a key in the player's language. Missing ones show as "@key".
template <typename... T>
std::string $(std::string_view key, const T&... arguments)
{
    return Localization::$(key, {Value(arguments)...});
}

}

#pragma once

#include "platform/base/Value.h"

#include <optional>

namespace quenbrook {

class Json {
public:
    // Unset when the text is no JSON or nested too deeply; "null" is a value. Keys keep their order.
    static std::optional<Value> parse(std::string_view text);

    // Not-a-number becomes "null". A list with named entries becomes an object, bytes become Base64.
    static std::string write(const Value& value);

    static constexpr int MAX_DEPTH = 100;
};

}

#pragma once

#include <cstdint>

namespace quenbrook {

enum class Amf3Marker : uint8_t {
    Undefined = 0,
    Null = 1,
    False = 2,
    True = 3,
    Whole = 4,
    Real = 5,
    Text = 6,
    List = 9,
    Record = 10,
    Bytes = 12
};

}

#pragma once

#include <cstdint>

namespace quenbrook {

// Counts whatever may change the picture. A frame before which nothing was counted isn't drawn anew.
class PictureChanges {
public:
    static void count() { ++number; }
    static uint64_t total() { return number; }

private:
    static inline uint64_t number = 0;
};

}

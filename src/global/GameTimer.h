#pragma once

#include <cstdint>

namespace quenbrook {

class GameTimer {
public:
    static void update(uint32_t seconds);
    static void stopOnline();
};

}

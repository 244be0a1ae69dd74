#pragma once

#include "platform/base/Value.h"
#include "server/Settings.h"

namespace quenbrook {

// Somebody's time in the game before a test begins, on a server of its own and in quick motion.
class PastDays {
public:
    // From a Monday on. Tells when the last day was over, lessons behind him.
    static int64_t live(const server::Settings& settings, const Value& guest, int days);
    static constexpr int64_t MONDAY = 1'798'416'000;
};

}

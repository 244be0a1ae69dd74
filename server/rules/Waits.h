#pragma once

#include "platform/base/Value.h"

#include <cstdint>
#include <string_view>

namespace quenbrook::server {

class Player;

// What lies further ahead than its longest wait was kept while the machine's clock was ahead. It comes back
// to the present, or it would be out of reach until the clock is there again. Clocks are put right by minutes
// each day, and one without a battery begins in the past: then all stays.
constexpr int64_t broughtBack(int64_t moment, int64_t now, int64_t longestWait)
{
    constexpr int64_t HOUR = 3600;
    constexpr int64_t YEAR_2025 = 1'735'689'600;
    return now > YEAR_2025 && moment > now + longestWait + HOUR ? now : moment;
}

// The same for a moment in the player's record. The client is not told: it gets all of it at the start.
void bringBack(Player& player, std::string_view group, const ValueKey& key, int64_t now, int64_t longestWait);
void bringNoteBack(Player& player, const ValueKey& key, int64_t now, int64_t longestWait);

}

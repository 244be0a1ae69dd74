#pragma once

#include "platform/base/Value.h"

#include <cstdint>
#include <string_view>

namespace quenbrook::server {

class Player;

// What lies further ahead than its longest wait was kept while the machine's clock was ahead. It comes back
// to the present, or it would be out of reach until the clock is there again. Clocks are put right by minutes
// each day, and one that shows a time before this was written is behind itself: then all stays.
constexpr int64_t broughtBack(int64_t moment, int64_t now, int64_t longestWait)
{
    constexpr int64_t DAY = 86400;
    constexpr int64_t DECEMBER_24_2026 = 1'798'070'400;
    return now > DECEMBER_24_2026 && moment > now + longestWait + DAY ? now : moment;
}

// The same for a moment in the player's record. The client is not told: it gets all of it at the start.
void bringBack(Player& player, std::string_view group, const ValueKey& key, int64_t now, int64_t longestWait);
void bringNoteBack(Player& player, const ValueKey& key, int64_t now, int64_t longestWait);

}

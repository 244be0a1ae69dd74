#pragma once

#include "platform/base/Value.h"

#include <cstdint>

namespace quenbrook::server {

class Race;
struct Call;

// Clients show only the race of the player's own community. What he won in others waits here, and comes by
// itself once they are over: nothing is lost by going to another community, and nobody is paid by two for the
// same week.

// A note of the player: the race that he entered last, {id, cmmnt}.
constexpr auto RACE_ENTERED = "race";

// The first community that he does a task for in a week pays him, wherever he goes.
bool isPaidElsewhere(const Call& call, const Race& race, int64_t community);
// He runs here now.
void noteEntry(Call& call, const Race& race, int64_t community);
// His last one for this community, or none. Who comes back runs on.
Value entryFor(Call& call, int64_t community);
void payLeftRaces(Call& call);

}

#pragma once

#include <string>

namespace quenbrook::server {

struct Call;

// The scores at which the player saw the race last, "801:32|802:60". A client sends those that have changed
// and hears all of them.
void keepSeenScores(Call& call, const std::string& changed);
// All run from the start again, also those that the player saw in the last race.
void forgetSeenScores(Call& call);

}

#pragma once

#include <string>

namespace quenbrook::server {

struct Call;

// The scores at which the player saw the race last, "801:32|802:60". A client sends those that have changed
// and hears all of them.
void keepSeenScores(Call& call, const std::string& changed);

}

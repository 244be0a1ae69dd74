#pragma once

namespace quenbrook::server {

struct Call;

// The player has taken this quest or has come past it.
bool hasBegun(const Call& call, int quest);

}

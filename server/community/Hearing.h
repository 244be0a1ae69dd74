#pragma once

#include <cstdint>
#include <string>

namespace quenbrook::server {

class Store;
struct Call;

// Who may hear which channel. A player's own has a name that nobody else knows, a new one at each start.
void tellOwnChannel(Call& call);
// 0 for a channel that is nobody's own.
int64_t ownerOfChannel(Store& store, const std::string& channel);
bool mayHear(Store& store, int64_t player, const std::string& channel);

}

#pragma once

#include "platform/base/Value.h"

#include <cstdint>
#include <string>

namespace quenbrook::server {

class Content;
class Store;
struct Call;

// Who may hear which channel. A player's own has a name that nobody else knows, a new one at each start.
void tellOwnChannel(Call& call);
// 0 for a channel that is nobody's own.
int64_t ownerOfChannel(Store& store, const std::string& channel);
// What a player hears first on a channel, since there may have been news before: how things stand now. None
// for who may not hear it.
Value welcomeTo(Store& store, const Content& content, int64_t player, const std::string& channel,
                int64_t now);

}

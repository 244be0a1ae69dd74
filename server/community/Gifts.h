#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

struct Call;

// {item: count} for everybody in the calling player's community. The player's own share is added to what was
// bought, the others get theirs with their next reply. Each day brings one: further ones wait for the next
// days.
void treatCommunity(Call& call, const Value& items, const Value& bought);
// Run with each request of a player.
void takeGifts(Call& call);

}

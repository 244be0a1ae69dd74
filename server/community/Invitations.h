#pragma once

#include "server/community/Community.h"

namespace quenbrook::server {

class Player;

// Why somebody can't be invited. Clients have a text for each.
enum class InviteError { NONE, OTHER, HAS_COMMUNITY, INVITED_ALREADY };

// Made-up players come at once.
InviteError invite(Call& call, const Community& community, int64_t player);
bool isInvited(const Player& player, int64_t community);
void forgetInvitation(Player& player, int64_t community);
// Those of communities that are no more would never be answered.
void dropOldInvitations(Call& call);

// Tells a player something of a community that the others needn't know. It stays until a later one takes its
// place.
enum class Notice { EXCLUDED = 1, DENIED, INVITED };
void notify(Call& call, int64_t player, Notice kind, const Community& community);

}

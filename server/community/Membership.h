#pragma once

#include "server/community/Community.h"

namespace quenbrook::server {

class Content;
class Store;

// As clients know the server of the channels.
constexpr auto CHANNEL_SERVER = "1";

// The calling player's community, if there is one.
std::optional<Community> communityOf(Call& call);
// Refused for who has none, or ranks lower than this there.
Community communityAs(Call& call, int lowestRole);
int mostMembers(const Call& call);

// Keeps the community and tells its members at once what changed of its data: {"p:7": 3}. The caller hears it
// by the reply as well. A line of `Lines.h` goes into the chat.
void tellChange(Call& call, const Community& community, const Value& changes, const Value& line = {});

// Refused when it is full, or the player has a community already.
void takeIn(Call& call, const Community& community, int64_t player, const Value& line);
// Somebody else leads where the leader leaves. A community without members ends.
void letGo(Call& call, const Community& community, int64_t player, const Value& line);

// All that a player may see of it: {id, data, users}. Only members see who wants to join.
Value wholeRecord(Store& store, const Content& content, const Community& community, int64_t reader);
// With what has been said there.
Value memberRecord(Store& store, const Content& content, const Community& community, int64_t member);
// At the start.
void tellOwnCommunity(Call& call);

}

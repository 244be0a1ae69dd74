#pragma once

#include "platform/base/Value.h"

#include <string>

namespace quenbrook::server {

class Content;
class Store;
struct Call;

// The made-up communities, from the game's content, as far as they don't exist yet.
void foundMadeUpCommunities(Store& store, const Content& content);

// A made-up leader lets everybody in who has asked, a little later. Run with each request of a player.
void answerOwnRequests(Call& call);

// {uid: card} of some players who could be invited, those who speak the language first. None of those who are
// named in `except`.
Value suggestPlayers(Call& call, int lowestLevel, const std::string& language, const Value& except);

}

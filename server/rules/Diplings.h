#pragma once

#include "platform/base/Value.h"

#include <set>
#include <string>

namespace quenbrook::server {

struct Call;

// Diplings visit the spots of a land until they are beaten. The player's record names each by land, spot and
// kind: "1:2:3".

// They begin to come with a quest.
bool areDiplingsAbout(const Call& call);
bool isVisiting(const Call& call, const std::string& dipling);
// After a win on a place. Every fourth one brings somebody.
void countWinForDiplings(Call& call, int land);
// Somebody who isn't there yet. False when nobody can come.
bool inviteDipling(Call& call, int land);
// A certain one, unless it is there. While its own land is closed it comes to the last one that is open. When
// all spots are taken it comes in the place of one that isn't wanted. Not to where it was just beaten: there
// the client still clears up.
void callDipling(Call& call, int kind, const std::set<int>& wanted, const std::string& beaten);
// The client takes it off the map by itself.
void sendDiplingHome(Call& call, const std::string& dipling);
// What a beaten one leaves: its first two bundles and one more.
Value lootOf(Call& call, int kind);
// Its first bundle.
Value coinsOf(const Call& call, int kind);

}

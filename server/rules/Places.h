#pragma once

#include <vector>

namespace quenbrook::server {

struct Call;

// The places of the map and the levels that lie on them. A place is played in a common mode, 1 to 6, or in
// that of a guest who holds it.

bool isOpen(const Call& call, int place);
bool isLandOpen(const Call& call, int land);
bool isInOpenLand(const Call& call, int place);
// Opens what the player's level opens without a key, and lets guests in that it allows.
void openPlaces(Call& call);

int modeOf(const Call& call, int place);
// The common mode of a place, also while a guest holds it.
int baseModeOf(const Call& call, int place);
bool isGuestMode(int mode);
// There are such levels for the place, and the player is far enough for them.
bool isPlayable(const Call& call, int place, int mode);
// Of the common modes or of those of guests.
std::vector<int> playableModes(const Call& call, int place, bool ofGuests);
// Lays that mode's level on the place and opens it.
void setMode(Call& call, int place, int mode);
// What a card can bring there: deck 1 holds the common modes, deck 2 those of guests. A mode that was there
// stays away until no other is left.
std::vector<int> modesInDeck(const Call& call, int place, int deck);
void layAway(Call& call, int place, int deck, int mode);
// After a win.
void moveOn(Call& call, int place, int wonLevel);

// What a try costs.
int energyFor(const Call& call, int place);

}

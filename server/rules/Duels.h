#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

struct Call;

// The player's league, as clients read it: `user.league`. `st` is the step of its path, `tm` when a duel is
// free again, `room_data` the room with its standings.

Value leagueOf(const Call& call);

// Rooms last from Monday to Monday. Whoever has none gets one with made-up players; one that has ended waits
// for its reward to be claimed.
void enterRoom(Call& call);
// At the start: after a clock that was ahead.
void bringDuelsToPresent(Call& call);
bool isRoomOpen(const Call& call);
void addToRoom(Call& call, int points);
// Pays for the player's place, changes the league and leaves the room. Refused before its end.
void closeRoom(Call& call);

// A duel that was begun and not reported can be begun anew once, for nothing; after that it is lost.
// Takes the price or the free duel otherwise.
void payForDuel(Call& call);
// Up the path and its prize, or back to its beginning.
void winDuel(Call& call, int lead);
void loseDuel(Call& call);

}

#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

struct Call;

// Recorded runs: {"scs": [the totals after each move, a list for each level], "its": [the same for boosts]}.
// The first ones came from tools/duelplay, the others from finished duels.

// An opponent with his run: {course, player, run}. Who is new meets no one of the strongest third.
Value findOpponent(Call& call, int turns, bool isNew);
// What a run brings in so many moves. Each level counts once more than the one before.
int totalOf(const Value& run, int turns);

// What a board can give: with some more than the best that was seen.
bool isPlayable(const Value& run);

// What a player reports of the levels of a duel: as a run for others to meet, and what it brought himself.
// Refused when these are other levels.
Value runOf(const Call& call, int course, const Value& reports);
int earnedIn(const Value& reports);

}

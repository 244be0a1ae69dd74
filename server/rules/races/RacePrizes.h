#pragma once

#include "platform/base/Value.h"

#include <string>

namespace quenbrook::server {

class Race;
struct Call;
struct OwnRace;

// After a race: the first three communities get the prize of their place, and each mark of the league that
// was reached gives three presents to choose from. Who has done no task gets nothing.
//
// A member then also has {marks: a text of presents for each, prize: of the place, paid, chosen}. Who has
// done a task for another community first that week, `elsewhere`, is paid there.

// The community's place is final; its league changes with it.
void closeRace(Call& call, const OwnRace& own);
// It still runs: the clock was ahead when it was closed. Who has taken a prize gets no others than lay there.
void reopenRace(Call& call, const OwnRace& own);
// Once the race is over, if it holds anything for the player. Clients tell of prizes only where they lie
// there.
void layOutWinnings(Call& call, const OwnRace& own);
// Lays the player's presents out, once.
void layOutPrizes(Call& call);
void takePlacePrize(Call& call);
// "2||1|": the kept choices. The others are drawn anew, for gems.
void drawPresentsAnew(Call& call, const std::string& kept);
// One of each.
void takePresents(Call& call, const std::string& chosen);
// What still lies there for the player, with presents of the server's choice.
void takeAllPrizes(Call& call, const Race& race, int64_t community);
bool isAllTaken(const Value& member);
// He has done a task, and is paid here for it.
bool isWinner(const Value& member);

}

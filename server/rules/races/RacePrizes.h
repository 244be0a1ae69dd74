#pragma once

#include "platform/base/Value.h"

#include <string>

namespace quenbrook::server {

struct Call;
struct OwnRace;

// After a race: the first three communities get the prize of their place, and each mark of the league that
// was reached gives three presents to choose from. Who has done no task gets nothing.
//
// A member then also has {marks: a text of presents for each, prize: of the place, paid, chosen}.

// The community's place is final; its league changes with it.
void closeRace(Call& call, const OwnRace& own);
// A closed race holds something for the player.
bool hasWon(const Call& call, const OwnRace& own);
// Lays the player's presents out, once.
void layOutPrizes(Call& call);
void takePlacePrize(Call& call);
// "2||1|": the kept choices. The others are drawn anew, for gems.
void drawPresentsAnew(Call& call, const std::string& kept);
// One of each.
void takePresents(Call& call, const std::string& chosen);
bool isAllTaken(const Value& member);

}

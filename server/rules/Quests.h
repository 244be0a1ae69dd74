#pragma once

#include <cstdint>

namespace quenbrook::server {

struct Call;

// Quests stand in lines, one after the other. Of each line the player's record holds the present quest, below
// 0 while it is only offered, and what remains of its tasks: "end" once it is finished, until the next is
// offered.

// The player has taken this quest or has come past it.
bool hasBegun(const Call& call, int quest);
bool isFinished(const Call& call, int quest);
// What the player works on in a line, or 0.
int takenQuest(const Call& call, int line);

// Offers a quest whose turn has come. Otherwise nothing happens, and the client asks again later.
void offerQuest(Call& call, int quest);
// All whose turn has come, such as with a new level.
void offerNextQuests(Call& call);
// A line that the server begins. It runs out at that time.
void beginLine(Call& call, int firstQuest, int64_t end);
// The line stands behind that quest, whatever was before.
void closeLine(Call& call, int lastQuest);
void takeQuest(Call& call, int line);
// Offers this one if the quest before it is present but was taken out of the game.
void skipTo(Call& call, int quest);
// Ends the line's quest if all its tasks are done: what was found is handed in, and the prize waits.
void endQuest(Call& call, int line);
// A quest that isn't over asks the player to own this. A key then opens its place, but stays until that
// quest.
bool isWantedByQuest(const Call& call, int item);
// The prize of the line's last quest.
bool isPrizeWaiting(const Call& call, int line);
// Refused when no prize waits.
void payQuest(Call& call, int quest);

}

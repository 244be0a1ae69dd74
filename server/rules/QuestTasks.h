#pragma once

#include "platform/base/Value.h"

#include <string>
#include <string_view>
#include <vector>

namespace quenbrook::server {

struct Call;

// What quests ask for, and what brings them on. The server counts all that it sees itself.

// A full count of a quest's tasks, as clients read it.
std::string allOf(const Call& call, const Value& quest);
std::vector<Value> taskParams(const Call& call, const Value& quest);
bool asksToOwn(const Call& call, const Value& quest, int item);
bool isDone(const Call& call, const Value& quest);

// Bombs of all colours count as the one that is named.
int collectedOf(const Value& collected, int firstKind, int lastKind);

// No more than a level can hold, whatever the client reported.
struct LevelResult {
    int stars;
    // How many pieces of each kind were collected.
    Value collected;
    // Pieces that an offer had turned into diamonds.
    int diamonds;
};
// Answers the finds that the level's chest holds beside its own: {item: count}.
Value countWin(Call& call, int place, int mode, const LevelResult& result);
void countFight(Call& call, int dipling, const LevelResult& result);
void countGuest(Call& call, int mode);
// Whatever names no place: "item_use", "play_lottery". `item` 0 stands for any.
void countTask(Call& call, std::string_view type, int item = 0, int count = 1);
// Whatever the player paid for, {item: count}: who looks for it has found it.
void countBought(Call& call, const Value& items);
// What only the client sees, such as a shared post. Other tasks stay as they are.
void countReported(Call& call, int line, int number, int count);

// A portal grows with the quest that pours its syrup.
void growPortal(Call& call, const Value& quest);

// Diplings come at once when a quest wants them.
void callQuestDiplings(Call& call, const std::string& beaten = "");
// The mode that a quest wants at a place, or 0. `isForced`: of quests that bring it by themselves.
int questMode(const Call& call, int place, bool isForced);
// Something is to be done there.
bool isWantedPlace(const Call& call, int place);
// A quest waits for the guest of this mode.
bool isGuestWanted(const Call& call, int mode);

}

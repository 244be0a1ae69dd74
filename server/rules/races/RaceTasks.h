#pragma once

#include <string>

namespace quenbrook::server {

struct Call;
struct LevelResult;

// What members do with the tasks of their board. One runs at a time, and only while it does the player's play
// counts for it.

// The client may have seen another task in that slot: then it only hears what is there now.
void takeRaceTask(Call& call, const std::string& slot, const std::string& its);
void dropRaceTask(Call& call, int number);
// It counts since the player did it; this is how clients learn that they have shown it.
void finishRaceTask(Call& call);

void countWinForRace(Call& call, int mode, const LevelResult& result);
void countFightForRace(Call& call, int dipling, const LevelResult& result);
// Whatever brought it. Run with each request of a player.
void countExperienceForRace(Call& call);
// The dipling that a running task asks for, or 0.
int diplingOfRace(const Call& call);

}

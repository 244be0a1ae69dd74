#pragma once

#include "server/community/Community.h"
#include "server/rules/races/Race.h"
#include "server/rules/races/RaceReport.h"

namespace quenbrook::server {

// The race as the calling player sees it. Rewards of one that is over come before the next.
struct OwnRace {
    Race race;
    Community community;

    Value record() const { return race.community(community.id); }
    // None for who doesn't run.
    Value memberOf(int64_t player) const { return race.member(community.id, player); }
};
std::optional<OwnRace> ownRace(Call& call);
// Refused for who doesn't run, or not now.
OwnRace ownRunningRace(Call& call);

// Runs for the community with this pet, in the race time that clients know by this number. The community's
// first runner brings it into a race.
void enterRace(Call& call, int week, int pet);

// Keeps the race, and tells the caller and everybody who hears it.
void tellRace(Call& call, const Race& race, const RaceReport& report);
// Only the caller.
void addToReply(Call& call, const RaceReport& report);

// All of it, to the caller.
void tellWholeRace(Call& call, const OwnRace& own);

// At the start. The timetable opens a window by itself, so it comes once a day then, and else as soon as the
// player plays.
void tellOwnRace(Call& call);
void tellHeldTimetable(Call& call);
// How far the others have come meanwhile.
void tellScores(Call& call);

}

#pragma once

#include "server/community/Community.h"
#include "server/rules/races/Race.h"
#include "server/rules/races/RaceReport.h"

namespace quenbrook::server {

class Player;

// The race as the calling player sees it: the one that he entered, with its rewards, until he enters the
// next.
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
// With the name and the emblem that the community has now.
void renameInRace(Call& call, const Community& community);
// Only the caller.
void addToReply(Call& call, const RaceReport& report);

// All of it, to the caller.
void tellWholeRace(Call& call, const OwnRace& own);

// Who comes to a community that is off already has to wait for the next race, and sees this one.
void showRaceTo(Call& call, const Community& community, int64_t id, Player& player, const Value& reply);

// At the start, with the times of this race and the next.
void tellOwnRace(Call& call);
// How far the others have come meanwhile.
void tellScores(Call& call);

}

/*
 * Reads one slot of the community's board out of the race data and tells whether the player may
 * take its task yet, by level and by time.
 */
#include "userData/racing/NewRacingTask.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "platform/base/Take.h"
#include "platform/base/Text.h"
#include "userData/UserData.h"

namespace quenbrook {

bool NewRacingTask::update(const Value& race)
{
    // Only the player's own board is ever sent.
    const std::string slot = ":" + Game::getUser()->getCommunityId() + ":" + getId();
    // Only "tm" and "its" decide the result; a new award, weight or level is taken over without
    // being reported.
    bool isChanged = take(race, "tm" + slot, availableTime);
    take(race, "type" + slot, type);
    if (take(race, "its" + slot, its)) {
        parseData(split(its, ":"));
        isChanged = true;
    }
    take(race, "time" + slot, time);
    take(race, "rwrd" + slot, award);
    take(race, "weight" + slot, weight);
    take(race, "lv" + slot, level);
    return isChanged;
}

bool NewRacingTask::isAvailableByLevel() const
{
    return level <= Game::getUser()->getLevel();
}

uint32_t NewRacingTask::getTimeLeftForAvailable() const
{
    return GameTimer::secondsUntil(availableTime);
}

}

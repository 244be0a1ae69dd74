/*
 * Keeps somebody's stars, best score and timer for each level of the static data, which must be
 * loaded before UserLevels is made. A record changes just the levels it names, then the star total
 * is counted anew.
 */
#include "userData/friends/UserLevels.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/levels/Level.h"
#include "staticData/levels/Levels.h"

namespace quenbrook {

void UserLevel::update(const Value& result)
{
    if (!result.isPresent())
        return;
    const std::vector<std::string> parts = split(result.toText(), ":");
    stars = Value(parts[0]).toInt();
    // "3:1200" gives three stars and 1200 points; "3" alone sets the score to 0.
    bestScore = parts.size() > 1 ? Value(parts[1]).toInt() : 0;
}

int UserLevel::getTimeLeft() const
{
    return GameTimer::secondsUntil(time);
}

UserLevels::UserLevels()
{
    for (const auto& [id, level] : Game::getStaticData()->getLevels()->getAll())
        all[id] = make<UserLevel>(level);
}

// Results by level id, and the ends of timers by "id:tm".
void UserLevels::update(const Value& record)
{
    const Value levels = record["levels"];
    if (!levels.isPresent())
        return;
    for (const auto& [key, value] : levels.entries()) {
        UserLevel* level = getById(Value(split(key, ":")[0]).toInt());
        if (!level)
            continue;
        // "12:tm" sets the timer of level 12 and "12" its result; a key with another suffix is
        // ignored.
        if (key.find("tm") != std::string::npos)
            level->setTime(value.toUint());
        else if (key.find(':') == std::string::npos)
            level->update(value);
    }
    stars = 0;
    for (const auto& [id, level] : all)
        stars += level->getStars();
}

UserLevel* UserLevels::getById(int id) const
{
    const auto found = all.find(id);
    return found == all.end() ? nullptr : found->second.get();
}

}

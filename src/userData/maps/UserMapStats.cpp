#include "userData/maps/UserMapStats.h"

#include "userData/UserKeys.h"
#include "userData/friends/Friend.h"

namespace quenbrook {

UserMapStats::UserMapStats(Friend* owner) : owner(owner) {}
UserMapStats::~UserMapStats() = default;

void UserMapStats::update(const Value& changes)
{
    for (const auto& [key, count] : changes.entries())
        wins[idInKey(key)] = count.toInt();
}

int UserMapStats::getWinCountOnMap(int mapId) const
{
    auto found = wins.find(mapId);
    return found == wins.end() ? 0 : found->second;
}

}

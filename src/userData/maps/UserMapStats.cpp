#include "userData/maps/UserMapStats.h"

#include "userData/friends/Friend.h"

namespace quenbrook {

UserMapStats::UserMapStats(Friend* owner) : owner(owner) {}
UserMapStats::~UserMapStats() = default;

void UserMapStats::update(const Value& changes)
{
    // "map:12"
    for (const auto& [key, count] : changes.entries())
        wins[Value(key.substr(key.find(':') + 1)).toInt()] = count.toInt();
}

int UserMapStats::getWinCountOnMap(int mapId) const
{
    auto found = wins.find(mapId);
    return found == wins.end() ? 0 : found->second;
}

}

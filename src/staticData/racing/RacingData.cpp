#include "staticData/racing/RacingData.h"

#include "platform/base/Take.h"
#include "staticData/Records.h"

namespace quenbrook {

RacingLeague::RacingLeague(const Value& record)
{
    take(record, "id", id);
    take(record, "#id", name);
}

RacingData::RacingData(const Value& records)
{
    for (const std::string& key : records.keysByNumber())
        leagues.push_back(make<RacingLeague>(records[key]));
}

RacingLeague* RacingData::getLeagueById(int id) const
{
    return firstById(leagues, id);
}

}

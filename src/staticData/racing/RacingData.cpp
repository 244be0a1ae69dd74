/*
 * Reads the racing leagues with their limits, prices and threshold tables, and finds a league by
 * id. The prices are counted in the item from getMoney2Item, so the items must be in Game's static
 * data before a league is made.
 */
#include "staticData/racing/RacingData.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "platform/base/Take.h"
#include "staticData/Records.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

#include <algorithm>

namespace quenbrook {

namespace {

// As many as a community can have.
constexpr int MAX_MEMBERS = 30;

Ref<ItemCount> priceIn(const Value& record, const char* key)
{
    return make<ItemCount>(Ref(Game::getStaticData()->getItems()->getMoney2Item()), record[key].toInt());
}

}

RacingLeague::RacingLeague(const Value& record)
    : additionSlotPrice(priceIn(record, "task_money2")), cooldownForcePrice(priceIn(record, "money2")),
      mixPrice(priceIn(record, "gen_money2"))
{
    take(record, "id", id);
    take(record, "#id", name);
    take(record, "max_cmmnts", maxCommunities);
    take(record, "max_tasks", maxTasks);
    take(record, "max_user_tasks", maxUserTasks);
    // The first letter is a Cyrillic one.
    take(record, "\u0441ooldown", cooldownTime);
    // An empty table fills index 0, so that the number of members is itself the index. With
    // members at 3 the list has four entries, and the real tables are at 1 to 3.
    thresholds.emplace_back();
    for (int members = 1; members <= record["members"].toInt(); ++members)
        thresholds.emplace_back(id, record["thresholds"][members]);
}

RacingLeague::~RacingLeague() = default;

const RacingThresholds* RacingLeague::getThresholdsByUsersCount(int count) const
{
    if (count > MAX_MEMBERS)
        log("COUNT = " + std::to_string(count));
    // A count of 0 uses the table for 1, and 35 is logged and uses that for 30. A league with
    // tables up to 10 has 11 entries, so a count of 12 gives none.
    const auto members = static_cast<size_t>(std::clamp(count, 1, MAX_MEMBERS));
    return members < thresholds.size() ? &thresholds[members] : nullptr;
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

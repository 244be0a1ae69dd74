#include "server/rules/races/Race.h"

#include "server/store/Store.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int64_t HOUR = 3600;
constexpr int64_t DAY = 24 * HOUR;
constexpr int64_t WEEK = 7 * DAY;
// 5 January 1970 was one.
constexpr int64_t FIRST_MONDAY = 4 * DAY;
constexpr int DISCIPLINES = 4;

}

RaceTime raceTimeOf(int week)
{
    const int64_t monday = FIRST_MONDAY + week * WEEK;
    return {week, monday + 3 * DAY + 10 * HOUR, monday + 6 * DAY + 22 * HOUR, week % DISCIPLINES + 1};
}

RaceTime raceTimeAt(int64_t now)
{
    const RaceTime present = raceTimeOf(static_cast<int>((now - FIRST_MONDAY) / WEEK));
    return now < present.end ? present : raceTimeOf(present.week + 1);
}

std::optional<Race> Race::find(Store& store, int64_t id)
{
    const Value record = id == 0 ? Value() : store.races().load(id);
    return record.isPresent() ? std::optional<Race>(std::in_place, id, record) : std::nullopt;
}

Race Race::add(Store& store, int week, int league)
{
    const Value record = Value::record({{"week", week}, {"lid", league}, {"cmmnts", Value::record()}});
    return {store.races().add(week, league, record), record};
}

void Race::save(Store& store) const
{
    store.races().save(id, record);
}

std::vector<int64_t> Race::communities() const
{
    std::vector<int64_t> ids;
    for (const std::string& key : record["cmmnts"].keys())
        ids.push_back(Value(key).toInt());
    return ids;
}

void Race::seat(int64_t id, const Value& community, int64_t insteadOf) const
{
    const Value seats = Value::record();
    for (const int64_t seated : communities())
        if (seated == insteadOf)
            seats.set(id, community);
        else
            seats.set(seated, this->community(seated));
    seats.set(id, community);
    record.set("cmmnts", seats);
}

int Race::size() const
{
    size_t most = 1;
    for (const int64_t id : communities())
        if (!isMadeUp(id))
            most = std::max(most, community(id)["members"].size() + community(id)["company"].size());
    return static_cast<int>(most);
}

}

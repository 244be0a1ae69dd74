/*
 * Works out whether a calendar rule applies now and from when to when. runAt tests the rule's keys
 * in a fixed order, "own", "moon", "date", "day", and the first one found decides. Dates and
 * weekdays are handled as whole days since 1970 and become seconds at the end.
 */
#include "server/rules/OfferCalendar.h"

#include "platform/base/Text.h"
#include "server/rules/Adventures.h"

#include <chrono>

namespace quenbrook::server {

namespace {

constexpr int64_t DAY = 86400;
// Day 0 was a Thursday, so day 4 was the first Monday.
constexpr int64_t FIRST_MONDAY = 4;
constexpr int WEEKS = 13;

// From 0, Monday.
int weekdayOf(int64_t day)
{
    return static_cast<int>((day - FIRST_MONDAY) % 7);
}

std::optional<OfferRun> runOfDays(int64_t first, int count, int64_t today)
{
    // The end is exclusive: three days from day 10 cover 10, 11 and 12.
    if (today < first || today >= first + count)
        return std::nullopt;
    return OfferRun{first * DAY, (first + count) * DAY};
}

// From "12-24", or from the first such weekday after it.
std::optional<OfferRun> runOfYear(const Value& rule, int64_t today)
{
    using namespace std::chrono;
    const std::vector<std::string> date = split(rule["date"].toText(), "-");
    const month_day start = month(Value(date.at(0)).toUint()) / day(Value(date.at(1)).toUint());
    const year present = year_month_day(sys_days(days(today))).year();
    // Last year's run comes first because it may reach into January: 14 days from "12-24" still
    // hold on January 3.
    for (const year begun : {present - years(1), present}) {
        int64_t first = sys_days(begun / start).time_since_epoch().count();
        if (rule.has("day"))
            first += (rule["day"].toInt() - 1 - weekdayOf(first) + 7) % 7;
        if (const auto run = runOfDays(first, rule["days"].toInt(), today))
            return run;
    }
    return std::nullopt;
}

std::optional<OfferRun> runOfWeek(const Value& rule, int64_t today)
{
    const int64_t week = (today - FIRST_MONDAY) / 7 % WEEKS + 1;
    if (rule.has("week") && rule["week"].toInt() != week)
        return std::nullopt;
    return runOfDays(today - weekdayOf(today) + rule["day"].toInt() - 1, rule["days"].toInt(), today);
}

}

int64_t dayOf(int64_t now)
{
    return now / DAY;
}

std::optional<OfferRun> runAt(const Value& rule, int64_t now)
{
    // The end counts from this very call, and a begin of 0 means that having seen the offer once
    // is enough.
    if (rule.has("own"))
        return OfferRun{0, now + rule["days"].toInt() * DAY};
    if (rule.has("moon")) {
        const int64_t end = endOfMoonWeek(now);
        return end > 0 ? std::optional(OfferRun{end - 7 * DAY, end}) : std::nullopt;
    }
    if (rule.has("date"))
        return runOfYear(rule, dayOf(now));
    return rule.has("day") ? runOfWeek(rule, dayOf(now)) : OfferRun{0, NEVER};
}

}

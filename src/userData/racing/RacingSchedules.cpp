/*
 * Keeps the race times told by the server and finds the one that runs now or comes next. Each
 * update that brings times ends with a sort by start, and the lookups rely on that order, as they
 * return the first match.
 */
#include "userData/racing/RacingSchedules.h"

#include "global/GameTimer.h"
#include "global/logs/Log.h"
#include "platform/base/Take.h"

#include <algorithm>

namespace quenbrook {

namespace {

RacingSchedule* firstOf(const std::vector<Ref<RacingSchedule>>& schedules, auto isWanted)
{
    auto found = std::ranges::find_if(schedules, [&](const auto& schedule) { return isWanted(*schedule); });
    return found == schedules.end() ? nullptr : found->get();
}

}

RacingSchedule::RacingSchedule(std::string id, const Value& record) : id(std::move(id))
{
    update(record);
}

void RacingSchedule::update(const Value& record)
{
    take(record, "stime", stime);
    take(record, "etime", etime);
    take(record, "type", typeId);
}

bool RacingSchedule::isActive() const
{
    // The start belongs to the schedule and the end doesn't: from 100 to 200 it is active at 100
    // and no longer at 200.
    return stime <= GameTimer::get() && GameTimer::get() < etime;
}

uint32_t RacingSchedule::getTimeLeft() const
{
    return GameTimer::secondsUntil(etime);
}

uint32_t RacingSchedule::getTimeForStart() const
{
    return GameTimer::secondsUntil(stime);
}

void RacingSchedules::update(const Value& global)
{
    const Value told = global["reces"]["time"];
    if (!told.isPresent())
        return;
    for (const auto& [id, record] : told.entries()) {
        // A known schedule is changed in place, so pointers to it stay good. One that the reply
        // doesn't name is kept, even when it is over.
        if (RacingSchedule* known = getById(id))
            known->update(record);
        else
            all.push_back(make<RacingSchedule>(id, record));
    }
    std::ranges::stable_sort(all, {}, &RacingSchedule::getStartTime);
    log("created " + std::to_string(all.size()) + " schedules");
}

RacingSchedule* RacingSchedules::getById(const std::string& id) const
{
    return firstOf(all, [&id](const RacingSchedule& schedule) { return schedule.getId() == id; });
}

RacingSchedule* RacingSchedules::getNearestSchedule() const
{
    // With starts at 100, 200 and 300 and the time at 150, this gives the one at 200.
    return firstOf(all, [](const RacingSchedule& schedule) { return schedule.getTimeForStart() > 0; });
}

RacingSchedule* RacingSchedules::getFirstActiveSchedule() const
{
    return firstOf(all, [](const RacingSchedule& schedule) { return schedule.isActive(); });
}

}

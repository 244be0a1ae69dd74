/*
 * Spreads one notification over its repeats, each with its own id and time. With a repeatCount of
 * 2 the ids are id * ID_MULTIPLER plus 0, 1 and 2, so repeatCount must stay below ID_MULTIPLER or
 * ids of neighbours would meet.
 */
#include "global/mobile/other/MobileNotification.h"

#include "platform/runtime/Clock.h"

namespace quenbrook {

int64_t MobileNotification::getTimeNow()
{
    return Clock::current().wallTime() / 1000;
}

std::vector<int> MobileNotification::getIds() const
{
    std::vector<int> ids;
    for (int repeat = 0; repeat <= repeatCount; ++repeat)
        ids.push_back(id * ID_MULTIPLER + repeat);
    return ids;
}

std::vector<MobileNotificationSchedule> MobileNotification::getSchedules() const
{
    const MobileNotificationData first = data();
    std::vector<MobileNotificationSchedule> schedules;
    // A first time of 0 gives no schedules at all, not even repeats.
    if (first.time == 0)
        return schedules;
    for (const int notificationId : getIds()) {
        // Recovers the repeat's number from its id: 0 keeps the first time, 2 adds two intervals.
        // It is 64 bits wide, like the times it is added to.
        const int64_t repeat = notificationId - id * ID_MULTIPLER;
        schedules.push_back({notificationId, groupId, first.time + repeat * repeatInterval, first.text});
    }
    return schedules;
}

}

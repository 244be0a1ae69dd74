/*
 * Counts game starts in the device's settings, registers for remote messages, and swaps the
 * pending local notifications as the player leaves and comes back. Leaving runs
 * registerNotifications, which cancels what is pending, gathers the schedules of each kind, passes
 * them through createConcreteSchedules and sends the remainder; a game start or an activation
 * cancels them again. The local part hangs on `device`, which onMade looks up only in a local
 * build: elsewhere it stays null and those methods return early. The counters and the registration
 * mark don't need it, as they go through Mobile::getSystemUtils().
 */
#include "global/mobile/other/MobileNotifications.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/MobileAnesType.h"
#include "global/mobile/firebase/MobileFirebase.h"
#include "global/mobile/system/MobileSystemSettingsKeys.h"
#include "global/viral/Viral.h"
#include "mobile/ane/pushNotification/PushNotification.h"
#include "mobile/ane/pushNotification/PushNotificationEvent.h"
#include "platform/base/Dates.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Social.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int TIME_BETWEEN_NOTIFICATIONS = 10;
// Nobody is woken before.
constexpr int MORNING = 8;
constexpr double BEFORE_STARTER = 1;

constexpr auto SMALL_ICON = "ic_stat_onesignal_default";
constexpr int COLOR = 0x009CFF;
constexpr int LIGHT_COLOR = 0xFFFF00;

// Moves a time before MORNING to 8:00:00 of the same local day: 07:30:20 gains 3600 - 1800 - 20 =
// 1780 seconds. Later hours, 23:00 too, stay as they are.
void leaveNight(MobileNotificationSchedule& schedule)
{
    const LocalDate date = localDate(schedule.timestamp, Clock::current().zoneOffset());
    if (date.hours < MORNING)
        schedule.timestamp += (MORNING - date.hours) * 3600 - date.minutes * 60 - date.seconds;
}

// The day that the counter names, if it is today or, by a clock that was set back, later.
int startsToday(const std::string& counter, int today)
{
    const std::vector<std::string> parts = split(counter, ":");
    // With today at 20260723, "20260723:4" gives 4 and "20260722:4" gives 0. An unset counter
    // doesn't split into two parts and gives 0 as well.
    return parts.size() == 2 && Value(parts[0]).toInt() >= today ? Value(parts[1]).toInt() : 0;
}

}

MobileNotifications::MobileNotifications() = default;

MobileNotifications::~MobileNotifications() = default;

void MobileNotifications::onMade()
{
    AbstractMobilePackage::onMade();
    // The cast gives null when the extension is absent or of another type, so each use of `device`
    // has to be guarded.
    if (BUILD_LOCAL)
        device = Ref(dynamic_cast<PushNotification*>(Mobile::getAne(MobileAnesType::NOTIFICATIONS)));
}

// From outside

bool MobileNotifications::isRegisteredForRemoteNotifications() const
{
    if (BUILD_ANDROID)
        return true;
    if (!BUILD_IOS && !device)
        return false;
    const char* key = MobileSystemSettingsKeys::REGISTRED_FOR_REMOTE_NOTIFICATIONS;
    // Whatever is stored counts, as long as it isn't empty; registerForRemoteNotification writes
    // "1".
    return !Mobile::getSystemUtils()->getSettings(key).empty();
}

void MobileNotifications::registerForRemoteNotification(Callback<> success, Callback<> fail)
{
    // The mark is written before `success` runs, and only after a registration that worked. On iOS
    // onResourcesLoaded finds it at later starts and registers again.
    auto onRegistered = [success] {
        const char* key = MobileSystemSettingsKeys::REGISTRED_FOR_REMOTE_NOTIFICATIONS;
        Mobile::getSystemUtils()->saveSettings(key, "1");
        success();
    };
    Mobile::getFirebase()->registerForPushNotification(Callback(this, onRegistered), std::move(fail));
}

void MobileNotifications::onResourcesLoaded()
{
    if (device)
        device->setIsAppInForeground(true);
    else if (BUILD_IOS && isRegisteredForRemoteNotifications())
        Mobile::getFirebase()->registerForPushNotification();
}

// The start of the game

void MobileNotifications::onGameStart()
{
    listenForOpened();
    clearNotifications();
    countStart();
}

void MobileNotifications::countStart()
{
    MobileSystemUtils& settings = *Mobile::getSystemUtils();
    settings.saveSettingsDelta(MobileSystemSettingsKeys::START_GAME_COUNT, 1);
    const char* key = MobileSystemSettingsKeys::ENTER_GAME_COUNTER;
    const int today = Mobile::getUtils()->getDayNumber();
    // On the same day "20260723:4" becomes "20260723:5", and on the next one "20260724:1". After
    // the clock is set back to the 22nd it becomes "20260722:5", so the count goes on instead of
    // starting anew.
    const int starts = startsToday(settings.getSettings(key), today) + 1;
    settings.saveSettings(key, std::to_string(today) + ":" + std::to_string(starts));
}

int MobileNotifications::getStartGameCount() const
{
    return Value(Mobile::getSystemUtils()->getSettings(MobileSystemSettingsKeys::START_GAME_COUNT)).toInt();
}

void MobileNotifications::listenForOpened()
{
    if (!device)
        return;
    // One listener serves both registrations, the immediate one and the one after BEFORE_STARTER,
    // so both lead to onOpened.
    const Listener listener = Callback(this, &MobileNotifications::onOpened);
    device->addEventListener(PushNotificationEvent::APP_BROUGHT_TO_FOREGROUND_FROM_NOTIFICATION_EVENT,
                             listener);
    after(BEFORE_STARTER,
          Callback(this, [this, listener] { device->addListenerForStarterNotifications(listener); }));
}

void MobileNotifications::onOpened(const PushNotificationEvent& event)
{
    // The id is copied out of the event, because the callback below may run later, when the event
    // is gone.
    const Value id = event.parameters["notificationId"];
    Application::current().whenActive(Callback(this, [id] {
        log("OnLOCNotification");
        if (!id.isPresent())
            return;
        // getIds() also holds the ids of the repetitions, so a repeated notification is traced
        // back to its kind; the log names the kind's id, not the one that was opened.
        for (const MobileNotification& kind : *allNotifications)
            if (std::ranges::count(kind.getIds(), id.toInt()))
                log("RETURN NOTIFICATION: id = " + std::to_string(kind.id));
    }));
}

// Those that the device shows by itself

bool MobileNotifications::hasDeviceNotifications() const
{
    // Evaluated from left to right: the game's getters are asked only once the game is loaded.
    return device && Game::isLoaded() && Game::getMainController() && Social::adapter() && Game::getUser();
}

void MobileNotifications::clearNotifications()
{
    if (!hasDeviceNotifications())
        return;
    device->cancelAllLocalNotifications();
    log("Notifications Cleared");
}

void MobileNotifications::registerNotifications()
{
    if (!hasDeviceNotifications())
        return;
    // Without this, leaving the game a second time would add to the pending notifications instead
    // of replacing them.
    clearNotifications();
    std::vector<MobileNotificationSchedule> schedules;
    for (const MobileNotification& kind : *allNotifications)
        for (MobileNotificationSchedule& schedule : kind.getSchedules())
            schedules.push_back(std::move(schedule));
    for (const MobileNotificationSchedule& schedule : createConcreteSchedules(std::move(schedules))) {
        log("Notification registred: id " + std::to_string(schedule.notificationId) +
            " group: " + schedule.groupId + "  " + Mobile::getUtils()->getDateFormat(schedule.timestamp));
        device->sendLocalNotification({.message = schedule.message,
                                       .timestamp = schedule.timestamp,
                                       .title = Viral::getGameName(),
                                       .id = schedule.notificationId,
                                       .smallIcon = SMALL_ICON,
                                       .color = COLOR,
                                       .lightColor = LIGHT_COLOR,
                                       .group = schedule.groupId});
    }
}

std::vector<MobileNotificationSchedule>
MobileNotifications::createConcreteSchedules(std::vector<MobileNotificationSchedule> schedules)
{
    // Sorting comes before the move out of the night. Several that land on 8:00 then keep the
    // order of their original times, and the last of them is the one kept below.
    std::ranges::stable_sort(schedules, {}, &MobileNotificationSchedule::timestamp);
    std::ranges::for_each(schedules, leaveNight);
    const int64_t now = MobileNotification::getTimeNow();
    // Slots are counted from now: 0 to 9 seconds ahead is slot 0, 25 seconds is slot 2. Times
    // already past are clamped to slot 0. Equal slots are neighbours only because the list is
    // sorted.
    auto slotOf = [now](const MobileNotificationSchedule& schedule) {
        return std::max<int64_t>(0, schedule.timestamp - now) / TIME_BETWEEN_NOTIFICATIONS;
    };
    std::vector<MobileNotificationSchedule> concrete;
    for (size_t i = 0; i < schedules.size(); ++i) {
        // The last of a slot speaks for the others.
        if (i + 1 < schedules.size() && slotOf(schedules[i + 1]) == slotOf(schedules[i]))
            continue;
        // The n-th one kept comes no sooner than n times ten seconds from now. With offsets of 3,
        // 7 and 12 seconds, 3 is dropped in favour of 7, then 7 is raised to 10 and 12 to 20.
        const int64_t earliest = now + TIME_BETWEEN_NOTIFICATIONS * int64_t(concrete.size() + 1);
        schedules[i].timestamp = std::max(schedules[i].timestamp, earliest);
        // Later rounds compare only entries from i + 1 on, so this one may be changed and moved
        // away.
        concrete.push_back(std::move(schedules[i]));
    }
    return concrete;
}

}

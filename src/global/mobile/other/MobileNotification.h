#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace quenbrook {

// What a notification says, and when: in seconds since 1970, 0 for never.
struct MobileNotificationData {
    int64_t time = 0;
    std::string text = {};
};

// One notification that the device will show.
struct MobileNotificationSchedule {
    int notificationId = 0;
    std::string groupId = {};
    int64_t timestamp = 0;
    std::string message = {};
};

// A kind of notifications that the device shows by itself, with its repetitions.
struct MobileNotification {
    static constexpr int ID_MULTIPLER = 1000;
    static constexpr int SECONDS_PER_DAY = 86400;

    // By the device's clock.
    static int64_t getTimeNow();

    // The first one's, then its repetitions'.
    std::vector<int> getIds() const;
    std::vector<MobileNotificationSchedule> getSchedules() const;

    int id = 0;
    std::string groupId = {};
    // Asked whenever the player leaves the game.
    std::function<MobileNotificationData()> data = {};
    int repeatCount = 0;
    int repeatInterval = SECONDS_PER_DAY;
};

}

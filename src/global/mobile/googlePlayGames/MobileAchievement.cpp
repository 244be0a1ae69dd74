/*
 * Turns an event or a map mode into the games service's achievement id. The event "level_win" is
 * looked up in the build's keys as "achievement level_win", and that name itself is returned when
 * no key exists.
 */
#include "global/mobile/googlePlayGames/MobileAchievement.h"

#include "platform/runtime/Runtime.h"
#include "staticData/mapMods/MapMode.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int MODES[] = {1, 2, 3, 4, 5, 6, 11, 12, 13, 14};

}

// A build brings the service's ids as keys.
std::string MobileAchievement::idOf(const std::string& event)
{
    const std::string name = "achievement " + event;
    const auto& keys = Runtime::current().facts().keys;
    const auto id = keys.find(name);
    return id == keys.end() ? name : id->second;
}

std::string MobileAchievement::idOf(const MapMode& mode)
{
    // Mode 4 asks for "achievement mode 4"; mode 7 isn't listed and gives "", which
    // MobileGooglePlayGames::increment skips.
    return std::ranges::count(MODES, mode.getId()) ? idOf("mode " + std::to_string(mode.getId())) : "";
}

}

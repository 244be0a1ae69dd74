#pragma once

namespace quenbrook {

// What is kept on the device beside the game.
struct MobileSystemSettingsKeys {
    // The day and the starts on it, "20260723:4"
    static constexpr auto ENTER_GAME_COUNTER = "enterGameCounter";
    static constexpr auto START_GAME_COUNT = "startGameCount";
    static constexpr auto REGISTRED_FOR_REMOTE_NOTIFICATIONS = "registredForRemoteNotifiaction";
    static constexpr auto OPENED_SETTING_APP_VERSION = "appVer";
    static constexpr auto OPENED_SETTING_USER_UID = "userUid";
    // Set once the player has gone to rate the game.
    static constexpr auto SETTING_RATE_US_COMPLETE = "RateUs";
    static constexpr auto SETTING_LAST_DAY_VIEW_AD = "settingLastDayViewAd";
    // What goes with the purchase under way, on iOS.
    static constexpr auto PURCHASE_EXTRA = "purextra";
};

}

#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Run.h"

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace quenbrook {

class Clip;
class ClipLoader;
class Value;

// The client's configuration: constants, what the start-up sets, what the server sends, and the addresses
// and pictures built from them.
class Settings {
public:
    template <typename T>
    using Setting = const PerRun<T>;
    using OnPicture = Callback<ClipLoader&>;

    // Set by the start-up
    inline static Setting<std::string> LOCALE{[] { return std::string("ru"); }};
    inline static Setting<std::string> PARTS_URL{[] { return std::string("../swf/"); }};
    inline static Setting<std::optional<std::string>> GLOBAL_PARTS_URL{
        [] { return std::optional(std::string()); }};
    // Seconds in the background after which the game exits.
    inline static Setting<int> IDLE_TIME{[] { return 180; }};
    inline static Setting<int> DATA_LOAD_TYPE{[] { return 1; }};
    inline static Setting<bool> DATA_GZ{[] { return true; }};
    inline static Setting<bool> CRASHLOG_GZ{[] { return true; }};
    inline static Setting<bool> CRASHLOG_SEND{[] { return true; }};
    // Armatures built a chunk.
    inline static Setting<int> PARTS_COUNT{[] { return 60; }};
    inline static Setting<std::map<std::string, std::string>> VK_VIRAL_URLS;
    inline static Setting<bool> ENABLE_GPG_SAVE;
    inline static Setting<bool> LOG_QUERIES{[] { return true; }};

    // Sent by the server
    static void init(const Value& sett);
    inline static Setting<std::string> VIRAL_ICON_PATH;
    inline static Setting<std::string> FCM_INVITE_URL;
    inline static Setting<std::string> FCM_INVITE_IMG;
    inline static Setting<int> PVP_MIN_LEVEL{[] { return 8; }};
    inline static Setting<bool> PVP_ENABLED{[] { return true; }};
    inline static Setting<int> AVATARS_COUNT{[] { return 1; }};
    inline static Setting<bool> CODE_CONNECT_AVAILABLE;
    inline static Setting<bool> LOG_ERRORS;
    inline static Setting<bool> FLASH_LOG{[] { return true; }};
    // How many bonuses from friends may be held.
    inline static Setting<int> MONEY_FROM_FRIENDS_COUNT;
    inline static Setting<std::vector<std::string>> OPEN_GRAPH_SETT;
    // A map's mode can be changed from this level on, for one of two items.
    inline static Setting<int> MODE_LEVEL;
    inline static Setting<std::array<int, 2>> CHANGE_MODE_ITEMS;
    inline static Setting<std::array<int, 2>> CHANGE_MODE_CNT;
    inline static Setting<int> AD_CHEST_HOURS{[] { return 3; }};
    inline static Setting<int> LEVEL_NEED_COMMUNITY{[] { return 10; }};
    inline static Setting<int> QUEST_BOX_LEVEL{[] { return 30; }};
    static constexpr int QUEST_BOX_LEVEL_COMING_SOON = 9999;
    static void makeDefaultQuestBoxLevel(bool enable = false);
    // Sent as well, and read by nobody yet
    inline static Setting<std::string> LANGUAGE_VER{[] { return std::string("1"); }};
    inline static Setting<std::string> flashVersion;
    inline static Setting<std::string> ETERNAL_LIFE_ITEM{[] { return std::string("Vip2"); }};
    inline static Setting<std::vector<std::string>> TEST_LEVELS;
    inline static Setting<double> OFFER_DROP_PROB;
    inline static Setting<bool> MY_TARGET_WITH_DATA;
    inline static Setting<int> BOOST_TIME{[] { return 15; }};
    inline static Setting<int> MEMORIZER_MOVES{[] { return 30; }};
    inline static Setting<int> TIR_MOVES{[] { return 5; }};
    inline static Setting<int> ONE_VOICE_OFFR_LOSE_COUNT{[] { return 14; }};
    inline static Setting<bool> ONE_VOICE_OFFER_ENABLED;
    inline static Setting<bool> GIVE_COIN_TO_FRIEND;

    // Built in
    // Seconds for which a friend's wish stays open.
    static constexpr int WALL_POST_ACTIVE_TIME = 86400;
    static constexpr int WAKEUP_FRIENDS_REQUEST = 3;
    static constexpr int firstViralLevels = 6;
    static constexpr bool COMMUNITY_IS_AVAILABLE = true;
    static constexpr bool ANIMAL_UPGRADER_IS_AVAILABLE = true;

    // The server's value for this build's platform, such as "quest_box_level_and".
    static Value getParamBySocial(const Value& data, const std::string& param);
    static bool needIconForSN();
    static bool postOpenGraph(const std::string& action, const std::string& item);

    // Addresses of art
    static std::string getResourceUrl(const std::string& localPath);
    static std::string getGlobalResourceUrl(const std::string& localPath);
    static std::string getIconUrl(const std::string& localPath, bool needPng = false);
    static std::string getIconExt(bool png = false);
    static std::string getAvaUrl(int avatarId);
    // Of a list of files {url, v, name}.
    static Value getRealUrls(const Value& localUrls);

    // Texts that show before the others are loaded
    static std::string getLogoLanguage();
    static std::string getNoInternetText();
    static std::string getNoInternetBtnText();

    // Pictures
    static Ref<ClipLoader> getPersonMovie(int personId, double scale, bool full, OnPicture onLoad = {});
    static Ref<ClipLoader> getMapMovie(int tvId, double scale, OnPicture onLoad = {});
    static Ref<ClipLoader> getPVPSwordImage(int swordId, double scale, OnPicture onLoad = {});
    static Ref<ClipLoader> getOrderPlaceImage(int place, double scale, OnPicture onLoad = {});
    static Ref<ClipLoader> getTreasureFonImage(double scale, OnPicture onLoad = {});
    static Ref<ClipLoader> getDragonImage(double scale, OnPicture onLoad = {});
    static Ref<ClipLoader> getTournamentLeaguesBackImage(double scale, OnPicture onLoad = {});
    // Its centre lies on the view's origin.
    static Ref<ClipLoader> getGameEnterModeImage(int mode, double scale, OnPicture onLoad = {});
    static Ref<ClipLoader> getSadFace(double scale, OnPicture onLoad = {});
    static Ref<ClipLoader> getFortunePers(double scale, OnPicture onLoad = {});
    static Ref<ClipLoader> getNotificationPers(double scale, OnPicture onLoad = {});
    static Ref<Clip> getLogoClip(double scale = 1, bool needTitle = true);
};

}

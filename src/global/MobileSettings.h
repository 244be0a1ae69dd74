#pragma once

#include <string>

namespace quenbrook {

// Constants of the mobile build, and its ids at outside services, which the launch settings hold.
struct MobileSettings {
    static constexpr const char* LANG_AVAILABLE[] = {"en", "ru", "fr"};
    static constexpr const char* FB_PERMISSIONS[] = {"public_profile", "user_friends"};
    static constexpr auto API_ENTRY_POINT = "api.php";

    // Milliseconds without a byte before a request has failed, and before the player is told of it.
    static constexpr int IDLE_TIMEOUT = 7000;
    static constexpr int BAD_INTERNET_TIMEOUT = 3000;

    static std::string getVkAppId();
    static std::string getFBMobileAppId();
    // The product's web address, and the first address of its game server.
    static std::string getFBMobileAppUrl();
    static std::string getFBMobileOgUrl();
    static std::string getFBMobileAppCanvas();
    static std::string getFBViralCaption();
    static std::string getCommunityID();
    // Of all the maker's games.
    static std::string getCommonGroupID();
    // On the network's site: any page, the community's, the game's.
    static std::string getVkPage(const std::string& path);
    static std::string getCommunityPage(const std::string& communityId);
    static std::string getVkAppPage();
    // Who has the pictures that go with posts.
    static std::string getVkAlbumOwnerId();
    // Signs the requests.
    static std::string getRequestKey();
};

}

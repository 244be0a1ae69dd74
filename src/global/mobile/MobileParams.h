#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

namespace quenbrook {

// Ids and switches that a build brings for its mobile services, by the names below. All readers share one
// record: what the server replaces holds for everybody.
class MobileParams : public Counted {
public:
    explicit MobileParams(std::map<std::string, Value> dict = {}) : dict(std::move(dict)) {}

    void set(const std::string& name, Value value) { dict[name] = std::move(value); }
    // None when it isn't set.
    Value get(const std::string& name) const;
    // As text, "" when it isn't set.
    std::string text(const std::string& name) const { return get(name).text().value_or(""); }
    // Whether all of them are set; 0, false and "" count.
    bool check(std::initializer_list<std::string> names) const;

private:
    std::map<std::string, Value> dict;
};

struct MobileParamsType {
    // With the stores and networks
    static constexpr auto STORE_APP_ID = "storeAppId";
    static constexpr auto GOOGLE_PLAY_PUBLIC_KEY = "googlePlayPublicKey";
    static constexpr auto GOOGLE_PLAY_GAMES_ID = "googlePlayGamesId";
    static constexpr auto APPSFLYER_DEV_KEY = "appsflyerDevKey";
    static constexpr auto FACEBOOK_APP_ID = "facebookAppId";
    static constexpr auto FACEBOOK_APP_URL = "facebookAppUrl";
    static constexpr auto VKONTAKTE_APP_ID = "vkontakteAppId";

    // With the advert network
    static constexpr auto ADMOB_APP_ID = "admobAppId";
    static constexpr auto ADMOB_INTERSTITIAL_ID = "admobInterstitialId";
    static constexpr auto ADMOB_REWARD_ID = "admobRewardId";
    static constexpr auto ADMOB_BANNER_AD_ID = "admobBannerAdId";

    // All products of the bank begin with it.
    static constexpr auto BANK_ITEM_ID_PREFIX = "BankPrefix";
    static constexpr auto GAME_TIME_SCALE = "gameTimeScale";
    // Lets the keyboard move objects, to try layouts.
    static constexpr auto TEST_BUTTONS = "testButtons";
};

}

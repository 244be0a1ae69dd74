#pragma once

#include "platform/base/Callback.h"

namespace quenbrook {

class UserAdType;

// The partners that bring adverts to phones.
class MobileAdvertising {
public:
    static bool isRewardAv(const UserAdType& type);
    static bool isInterstitialAvailable(const UserAdType& type);
    // Calls back only when the reward was earned.
    static void getReward(const UserAdType& type, Callback<> onEarned);
    static void showInterstitial(const UserAdType& type);
};

}

#pragma once

#include "global/mobile/AbstractMobilePackage.h"
#include "global/mobile/advertising/partners/AbstractMobileAdvertParnter.h"
#include "platform/base/Callback.h"

#include <map>
#include <string>
#include <vector>

namespace quenbrook {

class UserAdType;

// The phone's adverts: `Mobile::getAdvertising()`. Videos bring something to who watches them to the end,
// interstitials come between two screens. Each place asks its partners in their order.
class MobileAdvertising : public AbstractMobilePackage {
public:
    bool isRewardAv(const UserAdType& type) const;
    // Also asks whether the server grants one more.
    bool isRewardAvailable(const UserAdType& type) const;
    bool isInterstitialAvailable(const UserAdType& type) const;

    // Calls back only when the reward was earned.
    void getReward(const UserAdType& type, Callback<> reward);
    void showInterstitial(const UserAdType& type);

    // It is too weak for adverts.
    static bool isProblemDevice();

    void onAppStart() override;
    void onPreloaderStarted() override;
    void onUserInfoLoaded(const Profile& profile) override;

private:
    using Partners = std::vector<AbstractMobileAdvertParnter*>;

    Partners withReward(const UserAdType& type) const;
    Partners withInterstitial(const UserAdType& type) const;
    template <typename Condition>
    Partners partnersOf(const UserAdType& type, Condition condition) const;
    void showReward(AbstractMobileAdvertParnter& partner, const UserAdType& type, const Callback<>& reward);

    // By the names of `MobileAdvertPartnerType`.
    std::map<std::string, Ref<AbstractMobileAdvertParnter>> partners;
    bool inited = false;
};

}

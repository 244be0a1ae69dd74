#include "global/mobile/MobileAdvertising.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

bool MobileAdvertising::isRewardAv(const UserAdType&)
{
    notBuiltYet("MobileAdvertising.isRewardAv");
    return false;
}

bool MobileAdvertising::isInterstitialAvailable(const UserAdType&)
{
    notBuiltYet("MobileAdvertising.isInterstitialAvailable");
    return false;
}

void MobileAdvertising::getReward(const UserAdType&, Callback<>)
{
    notBuiltYet("MobileAdvertising.getReward");
}

void MobileAdvertising::showInterstitial(const UserAdType&)
{
    notBuiltYet("MobileAdvertising.showInterstitial");
}

}

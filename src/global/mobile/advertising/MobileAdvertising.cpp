#include "global/mobile/advertising/MobileAdvertising.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/advertising/partners/AdmobPartner.h"
#include "global/mobile/system/AndroidSDKVersion.h"
#include "global/mobile/system/MobileSystemSettingsKeys.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/LoaderWindow.h"
#include "localization/Localization.h"
#include "platform/base/Random.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/DelayedCalls.h"
#include "userData/UserData.h"
#include "userData/ads/UserAdType.h"
#include "userData/ads/UserAds.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Seconds
constexpr double WAIT_FOR_SCREEN = 0.2, BUSY = 2;

constexpr const char* PROBLEM_DEVICES[] = {"iPad2,1", "iPad2,2", "iPad2,3", "iPad2,4",
                                           "iPad2,5", "iPad2,6", "iPad2,7"};

bool isOldAndroid()
{
    const int level = Mobile::getSystemUtils()->getAndroidSDKVersion();
    return level != AndroidSDKVersion::UNKNOWN && level <= AndroidSDKVersion::JELLY_BEAN_MR1;
}

std::string namesOf(const std::vector<AbstractMobileAdvertParnter*>& partners)
{
    std::vector<std::string> names;
    for (const AbstractMobileAdvertParnter* partner : partners)
        names.push_back(partner->name());
    return join(names, ", ");
}

// The advert takes the screen a moment after it was decided on.
void showSoon(Disposable& owner, std::function<void()> show)
{
    Game::getSoundController()->onDeactivate();
    after(WAIT_FOR_SCREEN,
          Callback(&owner, [show] { Application::current().whenActive(Callback([show] { show(); })); }));
}

void showTestWindow(const Callback<>& reward)
{
    Ref<CommonButton> ok = CommonButton::ok({});
    Ref<InfoWindow> window = InfoWindow::of($("attention"), "Test Window\n\nClick to get reward",
                                            {.buttons = {ok}, .closeBtn = false});
    ok->setOnClickCallback(Callback(window.get(), [window = window.get(), reward] {
        window->hide();
        reward();
    }));
}

}

bool MobileAdvertising::isProblemDevice()
{
    const std::string& system = Runtime::current().facts().system;
    return std::ranges::any_of(PROBLEM_DEVICES,
                               [&](const char* device) { return system.find(device) != std::string::npos; });
}

// The partners

void MobileAdvertising::onAppStart()
{
    if (!isProblemDevice() && !isOldAndroid())
        partners[MobileAdvertPartnerType::ADMOB] = make<AdmobPartner>();
}

void MobileAdvertising::onPreloaderStarted()
{
    if (!BUILD_LOCAL && !inited)
        for (const auto& [type, partner] : partners)
            partner->init(true);
    inited = true;
}

void MobileAdvertising::onUserInfoLoaded(const Profile& profile)
{
    if (const auto partner = partners.find(MobileAdvertPartnerType::MY_TARGET); partner != partners.end())
        partner->second->setTargetParams(profile);
}

template <typename Condition>
MobileAdvertising::Partners MobileAdvertising::partnersOf(const UserAdType& type, Condition condition) const
{
    Partners found;
    for (const std::string& name : type.getPartnerTypePriority())
        if (const auto partner = partners.find(name);
            partner != partners.end() && condition(*partner->second))
            found.push_back(partner->second.get());
    return found;
}

MobileAdvertising::Partners MobileAdvertising::withReward(const UserAdType& type) const
{
    return partnersOf(type, [&](const auto& partner) { return partner.hasReward(type); });
}

MobileAdvertising::Partners MobileAdvertising::withInterstitial(const UserAdType& type) const
{
    return partnersOf(type, [&](const auto& partner) { return partner.hasInterstitial(type); });
}

// What can be shown

bool MobileAdvertising::isRewardAv(const UserAdType& type) const
{
    if (!BUILD_MOBILE)
        return false;
    if (isOldAndroid()) {
        log("Reward NOT Available: ASDK");
        return false;
    }
    if (!Game::hasNetwork()) {
        log("Reward NOT Available: HNTW");
        return false;
    }
    if (BUILD_LOCAL)
        return !type.getPartnerTypePriority().empty();
    const Partners ready = withReward(type);
    log(ready.empty() ? "Reward NOT Available: partner hasn't reward"
                      : "Reward Available: " + ready.front()->name());
    return !ready.empty();
}

bool MobileAdvertising::isRewardAvailable(const UserAdType& type) const
{
    return isRewardAv(type) && Game::getUser()->getAds()->isAdAvailable(type);
}

bool MobileAdvertising::isInterstitialAvailable(const UserAdType& type) const
{
    if (!BUILD_MOBILE || !inited)
        return false;
    if (withInterstitial(type).empty()) {
        log("NO Interstitial available partners");
        return false;
    }
    if (isOldAndroid())
        log("Interstitial Not Available: ASDK");
    return !isOldAndroid();
}

// Showing

void MobileAdvertising::getReward(const UserAdType& type, Callback<> reward)
{
    if (BUILD_LOCAL)
        return showTestWindow(reward);
    if (!Game::hasNetwork())
        return Game::showNoNetworkWindow();
    if (const Partners ready = inited ? withReward(type) : Partners(); !ready.empty())
        showReward(*ready.front(), type, reward);
    else
        log("no available reward for " + type.toEvent());
    LoaderWindow::show(false);
    afterRealTime(BUSY, Callback(this, [] { LoaderWindow::hide(); }));
}

void MobileAdvertising::showReward(AbstractMobileAdvertParnter& partner, const UserAdType& type,
                                   const Callback<>& reward)
{
    log("reward show: " + partner.name() + " for " + type.toEvent());
    *Mobile::NEED_EXIT_TIMER = false;
    auto onEarned = Callback(this, [reward] { Application::current().whenActive(reward); });
    showSoon(*this, [partner = Ref(&partner), &type, onEarned] { partner->showReward(type, onEarned); });
}

void MobileAdvertising::showInterstitial(const UserAdType& type)
{
    if (!isInterstitialAvailable(type))
        return;
    const Partners ready = withInterstitial(type);
    log("Show Interstitial: " + type.toEvent() + "; partners with ad: " + namesOf(ready));
    AbstractMobileAdvertParnter* partner = Random::general().pick(ready);
    log("interstitial show random: " + partner->name() + " for " + type.toEvent());
    MobileSystemUtils& device = *Mobile::getSystemUtils();
    const std::string today = std::to_string(Mobile::getUtils()->getDayNumber());
    if (device.getSettings(MobileSystemSettingsKeys::SETTING_LAST_DAY_VIEW_AD) != today)
        device.saveSettings(MobileSystemSettingsKeys::SETTING_LAST_DAY_VIEW_AD, today);
    showSoon(*this, [partner = Ref(partner), &type] { partner->showInterstitial(type); });
}

}

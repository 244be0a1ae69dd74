/*
 * Drives the Admob extension. init() hands over the ids and schedules the first loads; from then
 * on the extension's status events keep the cycle going. A LOADED status sets the flag of its
 * position, showing clears it, and closing or a failed load schedules the next one. `ane` stays
 * null when the app id or the extension is missing, and then nothing is offered or shown.
 */
#include "global/mobile/advertising/partners/AdmobPartner.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/MobileAnesType.h"
#include "platform/base/Text.h"
#include "platform/extensions/AdvertExtension.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/DelayedCalls.h"

namespace quenbrook {

namespace {

constexpr int INTERSTITIAL = AdvertExtension::INTERSTITIAL, REWARD = AdvertExtension::REWARD;
// Seconds until an advert is loaded: the first ones, the next, and after a failure.
constexpr double FIRST_INTERSTITIAL = 1, FIRST_REWARD = 2, NEXT = 1.5, AFTER_FAILURE = 30;

// Their system doesn't stop the game's sound.
void setSoundOnIOS(bool isOn)
{
    SoundController* sound = BUILD_IOS ? Game::getSoundController() : nullptr;
    if (sound)
        isOn ? sound->onActivate() : sound->onDeactivate();
}

}

AdmobPartner::AdmobPartner() = default;

AdmobPartner::~AdmobPartner() = default;

void AdmobPartner::init(bool enabled)
{
    AbstractMobileAdvertParnter::init(enabled);
    const MobileParams& params = *Mobile::getParams();
    // Leaves before `ane` is set, so isReady() stays false and both show methods return at once.
    if (!params.check({MobileParamsType::ADMOB_APP_ID}))
        return log(TAG() + "Admob Params");
    ane = Ref(dynamic_cast<ExtensionContext*>(Mobile::getAne(MobileAnesType::ADMOB)));
    if (!ane)
        return;
    // Listening begins before the first load is asked for, so that its answer isn't missed.
    ane->addEventListener(StatusEvent::STATUS, Callback(this, &AdmobPartner::onStatus));
    Value testDevices = Value::list();
    for (const std::string& device : split(Runtime::current().facts().key("admobTestDevices"), ","))
        testDevices.add(device);
    ane->call(AdvertExtension::SET_TEST_DEVICES, testDevices);
    ane->call(AdvertExtension::INIT, params.text(MobileParamsType::ADMOB_APP_ID));
    prepare(INTERSTITIAL, MobileParamsType::ADMOB_INTERSTITIAL_ID, FIRST_INTERSTITIAL);
    prepare(REWARD, MobileParamsType::ADMOB_REWARD_ID, FIRST_REWARD);
}

void AdmobPartner::prepare(int position, const char* unitParam, double delay)
{
    // Without a unit id the position is skipped and no load is scheduled for it; the other one
    // still works.
    const MobileParams& params = *Mobile::getParams();
    if (!params.check({unitParam}))
        return;
    ane->call(AdvertExtension::SET_UNIT, position, params.text(unitParam));
    load(position, delay);
}

void AdmobPartner::load(int position, double delay)
{
    after(delay, Callback(this, [this, position] { ane->call(AdvertExtension::LOAD, position); }));
}

void AdmobPartner::showInterstitial(const UserAdType&)
{
    if (!ane)
        return;
    // A callback left over from a video that never paid is dropped, so no later status can run it.
    rewardCallback = {};
    isLoadedInterstitial = false;
    ane->call(AdvertExtension::SHOW, INTERSTITIAL);
}

void AdmobPartner::showReward(const UserAdType&, Callback<> callback)
{
    if (!ane)
        return;
    setSoundOnIOS(false);
    rewardCallback = std::move(callback);
    // Cleared at once, so the same video isn't offered again before the next LOADED.
    isLoadedReward = false;
    ane->call(AdvertExtension::SHOW, REWARD);
}

// The level names the advert's position, and for a failure its code: "2:3".
void AdmobPartner::onStatus(const StatusEvent& event)
{
    const std::string code = event.code.value_or("");
    const std::vector<std::string> parts = split(event.level.value_or(""), ":");
    const int position = Value(parts[0]).toInt();
    // Every position other than REWARD counts as the interstitial.
    bool& isLoaded = position == REWARD ? isLoadedReward : isLoadedInterstitial;
    if (code == AdvertExtension::LOADED)
        isLoaded = true;
    else if (code == AdvertExtension::LOAD_FAILED) {
        log(TAG() + "Ad failed to load " + join(parts, " "));
        isLoaded = false;
        // Each failure schedules another try, so a lasting one repeats after 30 seconds each time,
        // without limit.
        load(position, AFTER_FAILURE);
    } else if (code == AdvertExtension::CLOSED) {
        setSoundOnIOS(true);
        // `rewardCallback` is left alone here, so a REWARDED that comes after CLOSED still pays.
        load(position, NEXT);
    } else if (code == AdvertExtension::REWARDED) {
        setSoundOnIOS(true);
        // The member is emptied before the call: the reward is paid once, and a callback that
        // starts another video doesn't lose the new one.
        std::exchange(rewardCallback, {})();
    } else {
        log(TAG() + code);
    }
}

}

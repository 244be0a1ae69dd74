/*
 * Gives the game the device's settings, facts and rating dialogs through the notifications
 * extension. onMade looks it up once; without it, reads give defaults and writes do nothing, so
 * callers needn't ask whether it is there. At the start of the application the version is stored
 * and the device logged, and once the resources are loaded the referrer is read and passed on.
 */
#include "global/mobile/system/MobileSystemUtils.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/MobileAnesType.h"
#include "global/mobile/firebase/MobileFirebase.h"
#include "global/mobile/system/AndroidSDKVersion.h"
#include "global/mobile/system/MobileSystemSettingsKeys.h"
#include "localization/Localization.h"
#include "mobile/ane/pushNotification/PushNotification.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Their players show videos badly.
constexpr auto PROBLEM_BRAND = "samsung";
// In lower case, because the model is lowered before it is compared.
constexpr const char* PROBLEM_MODELS[] = {"gt-p5100", "gt-p5110", "gt-p5113"};

}

MobileSystemUtils::MobileSystemUtils() = default;

MobileSystemUtils::~MobileSystemUtils() = default;

void MobileSystemUtils::onMade()
{
    AbstractMobilePackage::onMade();
    // Null when the extension is absent or of another type; the methods below test for that.
    ane = Ref(dynamic_cast<PushNotification*>(Mobile::getAne(MobileAnesType::NOTIFICATIONS)));
}

std::string MobileSystemUtils::getSettings(const std::string& key) const
{
    // A key that was never saved, one saved empty and a missing extension all look the same to the
    // caller.
    return ane ? ane->getApplicationSettings().getSettings(key).value_or("") : "";
}

void MobileSystemUtils::saveSettings(const std::string& key, const std::string& value)
{
    if (ane)
        ane->getApplicationSettings().saveSettings(key, value);
}

void MobileSystemUtils::saveSettingsDelta(const std::string& key, int delta)
{
    // Reads, adds and writes back as text: a stored "4" with a delta of 1 becomes "5". Without the
    // extension nothing is kept.
    saveSettings(key, std::to_string(Value(getSettings(key)).toInt() + delta));
}

void MobileSystemUtils::clearSettings()
{
    if (ane)
        ane->getApplicationSettings().clearSettings();
}

void MobileSystemUtils::saveUid()
{
    // The game's getters are asked only after isLoaded has agreed.
    if (!Game::isLoaded() || !Game::getMainController() || !Game::getUser())
        return;
    // An empty uid isn't written, so the last known one stays in the settings.
    if (const std::string uid = Social::krvuid(); !uid.empty())
        saveSettings(MobileSystemSettingsKeys::OPENED_SETTING_USER_UID, uid);
}

void MobileSystemUtils::showRateApp()
{
    if (!ane)
        return;
    *Mobile::NEED_EXIT_TIMER = false;
    ane->rateApp(Mobile::getParams()->text(MobileParamsType::STORE_APP_ID),
                 {.title = $("rate_us_title"),
                  .message = $("rate_us_message"),
                  .rateNow = $("rate_us_rate"),
                  .rateLater = $("rate_us_remind"),
                  .rateNever = $("rate_us_declined")});
}

void MobileSystemUtils::rateAppForced()
{
    // Leaves before the exit timer's flag is touched, since without the extension the player
    // doesn't leave the game.
    if (!ane)
        return;
    *Mobile::NEED_EXIT_TIMER = false;
    ane->rateAppForced(Mobile::getParams()->text(MobileParamsType::STORE_APP_ID));
}

void MobileSystemUtils::readReferrer()
{
    // Once a referrer is found it is kept and not asked for again; an empty one is tried anew at
    // the next call.
    if (ane && referrer.empty())
        referrer = ane->getReferrer().value_or("");
}

std::string MobileSystemUtils::getIDFAorMAC() const
{
    const std::string advertisingId = Mobile::getFirebase()->advertisingId();
    // Firebase's id goes first. The extension is asked only when that one is empty, and without
    // the extension the empty text is the answer.
    if (!advertisingId.empty() || !ane)
        return advertisingId;
    return ane->getIDFAorMAC().value_or("");
}

std::string MobileSystemUtils::getLanguage() const
{
    return ane ? ane->getLanguage() : Runtime::current().facts().language;
}

double MobileSystemUtils::getTotalMemory() const
{
    // -1 stands for an unknown size, so compare with care: it is below each real one.
    return ane ? ane->getTotalMemory() : -1;
}

void MobileSystemUtils::nativeFullScreen()
{
    if (ane)
        ane->getAndroidFullScreen().fullScreen();
}

int MobileSystemUtils::getAndroidSDKVersion() const
{
    return ane ? ane->getAndroidSDKVersion() : AndroidSDKVersion::UNKNOWN;
}

DeviceInfo MobileSystemUtils::getDeviceInfo() const
{
    return ane ? ane->getDeviceInfo() : DeviceInfo::ofDefault();
}

bool MobileSystemUtils::isAvailableVideoPlayer() const
{
    // The unknown level has to be caught here: it is -1 and would otherwise pass the comparison
    // below as a very old Android.
    if (!BUILD_MOBILE || BUILD_IOS || getAndroidSDKVersion() == AndroidSDKVersion::UNKNOWN)
        return true;
    if (getAndroidSDKVersion() <= AndroidSDKVersion::JELLY_BEAN_MR1)
        return false;
    const DeviceInfo device = getDeviceInfo();
    // Only this brand goes on to the check of models; the others can play.
    if (lower(device.brand).find(PROBLEM_BRAND) == std::string::npos)
        return true;
    const std::string model = lower(device.model);
    // A model matches by a part of its name, so a longer one that contains "gt-p5110" is refused
    // too.
    return std::ranges::none_of(
        PROBLEM_MODELS, [&](const char* problem) { return model.find(problem) != std::string::npos; });
}

void MobileSystemUtils::printDeviceInfo() const
{
    // These facts come from the runtime and are logged in each build; those from the extension
    // follow only in mobile ones.
    const Facts& facts = Runtime::current().facts();
    log("DeviceInfo");
    log("Manufacturer: " + facts.manufacturer);
    log("OS: " + facts.system);
    log(std::string("64Bit Support: ") + (facts.is64Bit ? "true" : "false"));
    log("Architecture: " + facts.architecture);
    if (!BUILD_MOBILE)
        return;
    const DeviceInfo device = getDeviceInfo();
    log("DeviceInfo System");
    log("OS: " + device.os);
    log("OS Version Code: " + std::to_string(device.osVersionCode));
    log("OS Version: " + device.osVersion);
    log("Manufacturer: " + device.manufacturer);
    log("Brand: " + device.brand);
    log("Model: " + device.model);
}

void MobileSystemUtils::onAppStart()
{
    saveSettings(MobileSystemSettingsKeys::OPENED_SETTING_APP_VERSION,
                 BuildSettings::current()->getVersion());
    printDeviceInfo();
}

void MobileSystemUtils::onResourcesLoaded()
{
    // The referrer has to be read before the test. If it is still empty, no request is sent.
    readReferrer();
    if (!referrer.empty())
        Queries::saveReferalFromMobile();
}

}

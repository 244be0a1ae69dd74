/*
 * Opens the help desk with a JSON description of the player and the device. onAppStart fetches the
 * extension where it is supported, and redirectToSupport later needs it together with the desk's
 * data, which come with the user. Without either it returns silently.
 */
#include "global/mobile/support/Support.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "global/Settings.h"
#include "global/logs/GlobalSettings.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "localization/Localization.h"
#include "mobile/ane/support/SupportKRV.h"
#include "platform/data/Base64.h"
#include "platform/data/Json.h"
#include "userData/UserData.h"
#include "userData/UserPayingData.h"
#include "userData/UserSupport.h"

namespace quenbrook {

namespace {

// Null as long as there is no user, so callers have to test it.
UserSupport* helpDesk()
{
    return Game::getUser() ? Game::getUser()->getSupport() : nullptr;
}

// Reads the user without a test: it may be called only after helpDesk() has given a desk.
Value describePlayer(const UserSupport& desk)
{
    const DeviceInfo device = Mobile::getSystemUtils()->getDeviceInfo();
    return Value::record({{"project", desk.getProjectId()},
                          {"lang", *Settings::LOCALE},
                          {"sn", BuildSettings::current()->getServerSN()},
                          {"uid", Game::getUser()->getUid()},
                          {"skey", desk.getSkey()},
                          {"tpay", Game::getUser()->getPayingData()->getLastPayingTime()},
                          {"sp_tutor", 0},
                          {"log", Base64::encodeForAddress(bytesOf(*GlobalSettings::log))},
                          {"dinfo_os", device.os},
                          {"dinfo_api", device.osVersionCode},
                          {"dinfo_ver", device.osVersion},
                          {"dinfo_brend", device.brand},
                          {"dinfo_model", device.model}});
}

}

Support::Support() = default;

Support::~Support() = default;

void Support::onAppStart()
{
    if (SupportKRV::isSupported())
        ane = SupportKRV::getInstance();
}

bool Support::isSupported() const
{
    // Looks at the user's data at each call, so the answer can change once the user is there.
    return helpDesk() && SupportKRV::isSupported();
}

void Support::redirectToSupport()
{
    const UserSupport* desk = helpDesk();
    if (!ane || !desk)
        return;
    // The page's own labels have to be handed over before it is opened.
    if (BUILD_IOS) {
        ane->addTranslation("back", $("back"));
        ane->addTranslation("title", $("btn_support"));
    }
    // Both the address and the project are needed; if one is empty, the page stays closed and the
    // exit timer's flag untouched.
    if (desk->getUrl().empty() || desk->getProjectId().empty())
        return log("url or project_id is incorrect");
    // The flag below is cleared only on this path, when the player is really sent to the page.
    ane->goToSupport(desk->getUrl(), Json::write(describePlayer(*desk)));
    *Mobile::NEED_EXIT_TIMER = false;
}

}

/*
 * Opens the windows for linking and starts or undoes a link. connect hands the work to an
 * AccountLinking and allows one at a time, while disconnect logs out by itself behind its own
 * curtain. Both do nothing outside mobile builds.
 */
#include "global/mobile/social/MobileSocialConnector.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/social/AccountLinking.h"
#include "gui/MapPreloader.h"
#include "gui/windows/mobile/MobileChooseSNWindow.h"
#include "gui/windows/mobile/MobileCodeDeviceWindow.h"
#include "gui/windows/mobile/MobileCodeWindow.h"
#include "platform/extensions/PageBridge.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/CodeSocialMobileAdapter.h"

namespace quenbrook {

MobileSocialConnector::MobileSocialConnector() = default;

MobileSocialConnector::~MobileSocialConnector() = default;

void MobileSocialConnector::showMobileChooseWindow()
{
    MobileChooseSNWindow::of();
}

void MobileSocialConnector::showMobileCodeDeviceWindow()
{
    // The code is stored before connect, because the network's login takes it from the adapter's
    // token and not from an argument.
    MobileCodeDeviceWindow::of(Callback(this, [this](const std::string& code) {
        *CodeSocialMobileAdapter::token = code;
        connect(CodeSocialMobileAdapter::NAME);
    }));
}

void MobileSocialConnector::showMobileCodeWindow()
{
    MobileCodeWindow::of(Callback([] { PageBridge::current().call("goToGooglePlay", {-1}); }),
                         Callback([](Callback<> onFreshCode) { Queries::getConnectCode(onFreshCode); }));
}

void MobileSocialConnector::connect(const std::string& network, const std::string& gamesPlayer)
{
    // A finished linking has disposed of itself but is still held here, so the reference alone
    // doesn't tell whether one is running. While one is, further calls are ignored.
    const bool isUnderWay = linking && !linking->isDisposed();
    if (BUILD_MOBILE && !isUnderWay)
        linking = make<AccountLinking>(network, gamesPlayer);
}

void MobileSocialConnector::loginToGooglePlayGames(const std::string& gamesPlayer)
{
    // The player's id makes AccountLinking go straight to its check, without a login.
    connect("gpg", gamesPlayer);
}

void MobileSocialConnector::disconnect()
{
    if (!BUILD_MOBILE)
        return;
    log("[MobileSocialConnector] Start disconnecting from SN");
    // Serves as the handler of both success and failure, so the curtain goes away even when the
    // logout fails. The member is emptied first, and the curtain is then told to leave.
    auto onLeft = [this] {
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::RELOGIN));
        std::exchange(curtain, nullptr)->out(Callback([] {
            log("[MobileSocialConnector] disconected from SN");
        }));
    };
    curtain = MapPreloader::ofCommon(Callback(this, [this, onLeft] {
        Social::request(make<Logout>(), Callback(this, onLeft), Callback(this, onLeft));
    }));
}

}

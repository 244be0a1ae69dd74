#include "global/mobile/social/MobileSocialConnector.h"

#include "gui/windows/mobile/MobileChooseSNWindow.h"
#include "gui/windows/mobile/MobileCodeDeviceWindow.h"
#include "gui/windows/mobile/MobileCodeWindow.h"
#include "platform/extensions/PageBridge.h"
#include "social/Queries.h"
#include "social/adapters/CodeSocialMobileAdapter.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MobileSocialConnector::showMobileChooseWindow()
{
    MobileChooseSNWindow::of();
}

void MobileSocialConnector::showMobileCodeDeviceWindow()
{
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

void MobileSocialConnector::connect(const std::string&)
{
    notBuiltYet("MobileSocialConnector.connect");
}

void MobileSocialConnector::disconnect()
{
    notBuiltYet("MobileSocialConnector.disconnect");
}

}

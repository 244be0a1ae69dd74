#include "global/mobile/Mobile.h"

#include "gui/components/CommonWindow.h"
#include "platform/base/Run.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

namespace {

PerRun<Ref<Mobile>> instance;

}

Mobile* Mobile::getInstance()
{
    if (!*instance)
        *instance = make<Mobile>();
    return instance->get();
}

bool Mobile::isLowMemory()
{
    notBuiltYet("Mobile.isLowMemory");
    return false;
}

bool Mobile::isSignedToGames()
{
    notBuiltYet("Mobile.isSignedToGames");
    return false;
}

bool Mobile::hasNetwork(const std::string& ane)
{
    notBuiltYet("Mobile.hasNetwork");
    return false;
}

bool Mobile::isSupportAvailable()
{
    notBuiltYet("Mobile.isSupportAvailable");
    return false;
}

MobileAnalytics* Mobile::getAnalytics()
{
    notBuiltYet("Mobile.getAnalytics");
    return nullptr;
}

MobileFirebase* Mobile::getFirebase()
{
    notBuiltYet("Mobile.getFirebase");
    return nullptr;
}

void Mobile::onMonsterOut()
{
    notBuiltYet("Mobile.onMonsterOut");
}

void Mobile::onLevelWin(const UserMap&, int)
{
    notBuiltYet("Mobile.onLevelWin");
}

void Mobile::onChargeCollection()
{
    notBuiltYet("Mobile.onChargeCollection");
}

void Mobile::onExpChanged()
{
    notBuiltYet("Mobile.onExpChanged");
}

void Mobile::onLevelup(int)
{
    notBuiltYet("Mobile.onLevelup");
}

void Mobile::onChangeMapStartCount(int)
{
    notBuiltYet("Mobile.onChangeMapStartCount");
}

void Mobile::onUserInfoLoaded(const Profile&)
{
    notBuiltYet("Mobile.onUserInfoLoaded");
}

void Mobile::onAppStart()
{
    notBuiltYet("Mobile.onAppStart");
}

void Mobile::onPreloaderStarted()
{
    notBuiltYet("Mobile.onPreloaderStarted");
}

void Mobile::onGameStart()
{
    notBuiltYet("Mobile.onGameStart");
}

void Mobile::onResourcesLoaded()
{
    notBuiltYet("Mobile.onResourcesLoaded");
}

void Mobile::updateAppProducts()
{
    notBuiltYet("Mobile.updateAppProducts");
}

void Mobile::onActivate()
{
    notBuiltYet("Mobile.onActivate");
}

void Mobile::onDeactivate()
{
    notBuiltYet("Mobile.onDeactivate");
}

void Mobile::onExiting()
{
    notBuiltYet("Mobile.onExiting");
}

Promise<> Mobile::showPushNotificationsWindow(std::function<Ref<CommonWindow>()>)
{
    notBuiltYet("Mobile.showPushNotificationsWindow");
    return Promise<>::resolved();
}

Promise<> Mobile::showRateUs()
{
    notBuiltYet("Mobile.showRateUs");
    return Promise<>::resolved();
}

}

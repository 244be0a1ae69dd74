#include "global/mobile/Mobile.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "core/controllers/SoundController.h"
#include "game/GameFieldController.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "global/mobile/MobileAnesType.h"
#include "global/mobile/analytics/MobileAnalytics.h"
#include "global/mobile/firebase/MobileFirebase.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "global/mobile/other/MobileNotifications.h"
#include "global/mobile/other/SplashScreen.h"
#include "global/mobile/support/Support.h"
#include "platform/display/Display.h"
#include "platform/display/Overlay.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "platform/tween/TweenEngine.h"

namespace quenbrook {

namespace {

constexpr double SPLASH_FADE = 0.5;
constexpr int USER_IDLE_THRESHOLD = 86400;

PerRun<Ref<Mobile>> instance;

SoundController* sound()
{
    return Game::getInstance() ? Game::getSoundController() : nullptr;
}

bool hasDisplayRoot()
{
    return Display::exists() && Display::current().root();
}

// Its last blasts stand still in the background, and a question to try again waits there.
bool isWinUnreported()
{
    const GameFieldController* level = GameFieldController::getInstance();
    return level && level->isWinUnreported();
}

}

Mobile* Mobile::getInstance()
{
    if (!*instance)
        make<Mobile>();
    return instance->get();
}

Mobile::~Mobile() = default;

void Mobile::onMade()
{
    // The packages ask for it while they are made.
    *instance = Ref(this);
    const BuildSettings* build = BuildSettings::current();
    params = build ? build->getExtensions().mobileParams : nullptr;
    if (!params)
        params = make<MobileParams>();
    systemUtils = make<MobileSystemUtils>();
    inAppProducts = make<MobileInAppProducts>();
    purchases = make<MobilePurchases>();
    analytics = make<MobileAnalytics>();
    firebase = make<MobileFirebase>();
    notifications = make<MobileNotifications>();
    socialConnector = make<MobileSocialConnector>();
    advertising = make<MobileAdvertising>();
    support = make<Support>();
    googlePlayGames = make<MobileGooglePlayGames>();
    packages = {systemUtils,   inAppProducts,   purchases,   analytics, firebase,
                notifications, socialConnector, advertising, support,   googlePlayGames};
}

void Mobile::dispose()
{
    EventDispatcher::dispose();
    for (const Ref<AbstractMobilePackage>& package : packages)
        package->dispose();
}

EventDispatcher* Mobile::getAne(const std::string& kind)
{
    Mobile& mobile = *getInstance();
    if (!mobile.anes) {
        mobile.anes.emplace();
        for (const std::string& listed : BuildSettings::current()->getExtensions().aneTypes)
            if (Ref<EventDispatcher> ane = MobileAnesType::makeRealAne(listed))
                (*mobile.anes)[listed] = ane;
    }
    const auto found = mobile.anes->find(kind);
    return found == mobile.anes->end() ? nullptr : found->second.get();
}

template <typename... Arguments>
void Mobile::tellPackages(void (AbstractMobilePackage::*hook)(Arguments...),
                          std::type_identity_t<Arguments>... arguments)
{
    for (const Ref<AbstractMobilePackage>& package : packages)
        guarded([&] { (package.get()->*hook)(arguments...); });
}

void Mobile::onAppStart()
{
    if (!BUILD_MOBILE)
        return;
    Application& application = Application::current();
    application.isAudioAmbient = true;
    application.runsInBackground = true;
    application.userIdleThreshold = USER_IDLE_THRESHOLD;
    application.setKeepAwake(true);
    addSplashScreen();
    tellPackages(&AbstractMobilePackage::onAppStart);
}

void Mobile::onPreloaderStarted()
{
    if (!BUILD_MOBILE)
        return;
    removeSplashScreen();
    if (BUILD_ANDROID) {
        utils->addTextureRestoreListeners();
    } else {
        Display::current().stage().setColor(0);
        Runtime::current().nativeStage().setColor(0);
    }
    tellPackages(&AbstractMobilePackage::onPreloaderStarted);
}

void Mobile::onUserInfoLoaded(const Profile& profile)
{
    if (BUILD_MOBILE)
        tellPackages(&AbstractMobilePackage::onUserInfoLoaded, profile);
}

void Mobile::onResourcesLoaded()
{
    if (!BUILD_MOBILE)
        return;
    tellPackages(&AbstractMobilePackage::onResourcesLoaded);
    log("[Mobile] onResourcesLoaded");
}

void Mobile::updateAppProducts()
{
    if (!BUILD_MOBILE)
        return;
    inAppProducts->init();
    log("[Mobile] updateAppProducts");
}

void Mobile::onGameStart()
{
    if (!BUILD_MOBILE)
        return;
    log("[Mobile] onGameStart");
    tellPackages(&AbstractMobilePackage::onGameStart);
}

void Mobile::onActivate()
{
    if (!BUILD_MOBILE)
        return;
    if (hasDisplayRoot())
        resumeDisplay();
    tellPackages(&AbstractMobilePackage::onActivate);
    noActiveTween.stop();
    *NEED_EXIT_TIMER = true;
}

void Mobile::onDeactivate()
{
    if (!BUILD_MOBILE)
        return;
    if (hasDisplayRoot())
        pauseDisplay();
    tellPackages(&AbstractMobilePackage::onDeactivate);
    planExit();
}

void Mobile::onExiting()
{
    if (BUILD_MOBILE)
        tellPackages(&AbstractMobilePackage::onExiting);
}

void Mobile::onLevelUp(int levelId)
{
    if (BUILD_MOBILE)
        getFirebase()->onLevelup(levelId);
}

void Mobile::resumeDisplay()
{
    if (!Display::current().isRunning())
        Display::current().start();
    TweenEngine::current().resumeAll();
    Application::current().setKeepAwake(true);
    if (sound())
        sound()->onActivate();
}

void Mobile::pauseDisplay()
{
    if (Display::current().isRunning())
        Display::current().stop();
    TweenEngine::current().pauseAll();
    Application::current().setKeepAwake(false);
    if (sound())
        sound()->onDeactivate();
}

// Made after everything was paused, the call runs in the background.
void Mobile::planExit()
{
    noActiveTween.stop();
    noActiveTween = after(*Settings::IDLE_TIME, Callback(this, [needExit = *NEED_EXIT_TIMER] {
        if (!needExit || isWinUnreported())
            return;
        log("Auto exit game");
        Application::current().exit(0);
    }));
}

void Mobile::addSplashScreen()
{
    if (!BUILD_MOBILE)
        return;
    if (splashScreen) {
        TweenEngine::current().stopAll(*splashScreen);
        splashScreen->setAlpha(1);
        return;
    }
    Runtime::current().nativeStage().setDisplayState("fullScreenInteractive");
    splashScreen = Overlay::current().addChild(make<SplashScreen>());
}

void Mobile::removeSplashScreen()
{
    if (!BUILD_MOBILE || !splashScreen)
        return;
    TweenEngine::current().stopAll(*splashScreen);
    auto free = [this] { std::exchange(splashScreen, nullptr)->removeFromParent(true); };
    tween(splashScreen, SPLASH_FADE).alpha(0).onComplete(Callback(this, free)).start();
}

}

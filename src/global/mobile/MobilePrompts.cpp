#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/logs/ServerLogs.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/other/MobileNotifications.h"
#include "global/mobile/system/MobileSystemSettingsKeys.h"
#include "gui/windows/PushNotificationsWindow.h"
#include "gui/windows/RateUsWindow.h"
#include "otherutils/AnimHelper.h"
#include "userData/UserData.h"

// What players are asked for once: to rate the game, and to be notified.

namespace quenbrook {

namespace {

bool isOfLevel(int level)
{
    return Game::getUser() && Game::getUser()->getLevel() >= level;
}

void resolveAfter(const Ref<CommonWindow>& window, const Deferred<>& over)
{
    if (window)
        window->setOnCloseCallback(Callback([over] { over.resolve(); }));
    else
        over.resolve();
}

}

bool Mobile::needShowRateUs()
{
    const std::string rated =
        getSystemUtils()->getSettings(MobileSystemSettingsKeys::SETTING_RATE_US_COMPLETE);
    return BUILD_MOBILE && isOfLevel(RATEUS_LEVEL) && rated.empty() && !*RateUsWindow::WAS_SHOWED;
}

Promise<> Mobile::showRateUs()
{
    if (!needShowRateUs())
        return Promise<>::resolved();
    auto onGoodRate = [](int stars) {
        Game::getLogs()->feedback(stars, "", "");
        getSystemUtils()->rateAppForced();
    };
    auto shown = std::make_shared<Weak<RateUsWindow>>();
    auto onBadRate = [shown](int stars, const std::string& email, const std::string& message) {
        Game::getLogs()->feedback(stars, message, email);
        if (shown->alive() && (!email.empty() || !message.empty()))
            (*shown)->showThanks();
    };
    const Ref<RateUsWindow> window = RateUsWindow::of(Callback(onGoodRate), Callback(onBadRate));
    *shown = window;
    Deferred<> over;
    resolveAfter(window, over);
    return over.promise();
}

bool Mobile::needShowPushNotificationsWindow()
{
    return isOfLevel(NOTIFICATIONS_LEVEL) && BUILD_IOS &&
           !getNotifications()->isRegisteredForRemoteNotifications() && !*PushNotificationsWindow::WAS_SHOWED;
}

Promise<> Mobile::showPushNotificationsWindow(std::function<Ref<CommonWindow>()> next)
{
    Deferred<> over;
    if (!needShowPushNotificationsWindow()) {
        resolveAfter(next(), over);
        return over.promise();
    }
    auto prompt = std::make_shared<Weak<PushNotificationsWindow>>();
    auto goOn = [prompt, next, over] {
        const Callback<> hide = Callback([prompt] {
            if (prompt->alive())
                (*prompt)->hide();
        });
        const Ref<CommonWindow> following = next();
        if (following)
            AnimHelper::waitForStartShow(hide, following.get());
        else
            hide();
        resolveAfter(following, over);
    };
    auto grant = [goOn] {
        getNotifications()->registerForRemoteNotification();
        goOn();
    };
    *prompt = PushNotificationsWindow::of(Callback(grant), Callback(goOn));
    // The start of the game goes on only with its answer.
    (*prompt)->setBackBtnAvailable(false);
    return over.promise();
}

}

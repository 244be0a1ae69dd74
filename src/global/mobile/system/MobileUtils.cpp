#include "global/mobile/system/MobileUtils.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "game/GameFieldController.h"
#include "global/logs/ServerLogs.h"
#include "global/mobile/Mobile.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/GameExitWindow.h"
#include "platform/base/Dates.h"
#include "platform/display/Display.h"
#include "platform/runtime/Runtime.h"
#include "platform/skeleton/SkeletalClock.h"
#include "platform/tween/TweenEngine.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace quenbrook {

namespace {

// The longer side of the screens that have a notch.
constexpr int NOTCHED_SCREENS[] = {1792, 2436, 2688};
constexpr int NOTCH = 44 * 3;
constexpr int HOME_BAR = 34 * 3;
constexpr int LOW_HOME_BAR = 21 * 3;

constexpr double USUAL_DPI = 72;
constexpr double DP_DPI = 160;

double dotsPerInch()
{
    const double dpi = Runtime::current().facts().dotsPerInch;
    return dpi > 0 ? dpi : USUAL_DPI;
}

void setTimeScale(double scale)
{
    TweenEngine::current().setTimeScale(scale);
    SkeletalClock::current().setTimeScale(scale);
}

LocalDate atDevice(int64_t seconds)
{
    return localDate(seconds, Clock::current().zoneOffset());
}

void leaveGame()
{
    Game::getLogs()->gameExit();
    Application::current().exit(0);
}

}

void MobileUtils::clickBackButton()
{
    MainContainer* main = Game::getMainContainer();
    WindowContainer* windows = main ? main->getWindowContainer() : nullptr;
    if (!windows)
        return;
    if (!windows->isEmpty()) {
        if (CommonWindow* top = windows->getTopWindow(); top && top->isBackBtnAvailable())
            top->hide();
    } else if (main->inGame()) {
        main->getGameContainer()->getController()->onExit();
    } else if (main->inPVPArea()) {
        main->toArea();
    } else {
        GameExitWindow::of(Callback(leaveGame), {});
    }
}

// The screen

bool MobileUtils::isIPhoneXVariant() const
{
    const Facts& facts = Runtime::current().facts();
    return BUILD_IOS &&
           std::ranges::count(NOTCHED_SCREENS, std::max(facts.screenWidth, facts.screenHeight)) > 0;
}

bool MobileUtils::isPortrait() const
{
    const Stage& stage = Display::current().stage();
    return stage.stageWidth() < stage.stageHeight();
}

int MobileUtils::getIphoneSafeAreaLeft() const
{
    return isPortrait() ? 0 : NOTCH;
}

int MobileUtils::getIphoneSafeAreaTop() const
{
    return isPortrait() ? NOTCH : 0;
}

int MobileUtils::getIphoneSafeAreaBottom() const
{
    return isPortrait() ? HOME_BAR : LOW_HOME_BAR;
}

double MobileUtils::getContainerScale() const
{
    return Display::current().contentScaleFactor();
}

SafeArea MobileUtils::getSafeArea() const
{
    if (!isIPhoneXVariant())
        return {};
    const double scale = getContainerScale();
    if (isPortrait())
        return {.top = getIphoneSafeAreaTop() / scale, .bottom = getIphoneSafeAreaBottom() / scale};
    return {.left = getIphoneSafeAreaLeft() / scale, .right = getIphoneSafeAreaRight() / scale};
}

double MobileUtils::GetScreenDiagonal() const
{
    const NativeStage& stage = Runtime::current().nativeStage();
    return std::hypot(stage.width(), stage.height()) / dotsPerInch();
}

int MobileUtils::getDP(double pixels) const
{
    return static_cast<int>(pixels / (dotsPerInch() / DP_DPI));
}

int MobileUtils::getPixels(double dp) const
{
    return static_cast<int>(dp * (dotsPerInch() / DP_DPI));
}

void MobileUtils::applyTimeScale()
{
    const Value scale = Mobile::getParams()->get(MobileParamsType::GAME_TIME_SCALE);
    setTimeScale(scale.isPresent() ? scale.toReal() : 1);
}

void MobileUtils::resetTimeScale()
{
    setTimeScale(1);
}

// Dates

// Months count from 0 here; what devices have stored depends on it.
int MobileUtils::getDayNumber() const
{
    const LocalDate today = atDevice(Clock::current().wallTime() / 1000);
    return (today.year * 100 + today.month) * 100 + today.day;
}

std::string MobileUtils::getDateFormat(int64_t timestamp) const
{
    const LocalDate date = atDevice(timestamp);
    char text[64];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d", date.year, date.month + 1, date.day,
                  date.hours, date.minutes, date.seconds);
    return text;
}

}

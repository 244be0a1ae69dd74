/*
 * Adds the win's count to the result window: some time after showing, a number such as x3 drops in
 * and then counts up if a multiplier applies. The steps are chained by completion callbacks:
 * dropCount starts multiply(2), which goes on to multiply(3) when the multiplier is 3, and
 * endMultiplying fades the animation out. That animation is made for multipliers above 1, and its
 * presence decides whether to multiply at all.
 */
#include "gui/windows/pvp/PVPWinWindow.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "userData/pvp/UserPVPData.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace quenbrook {

Ref<PVPWinWindow> PVPWinWindow::of(int winCount, int multiplier, int myScore, int foeScore, PVPFoePlayer& foe,
                                   Callback<> onContinue)
{
    // The cap comes before construction, so the bar's marks and the count shown both use the
    // limited value.
    auto window = make<PVPWinWindow>(std::min(winCount, UserPVPData::PVP_MAX_LILIES), multiplier, myScore,
                                     foeScore, foe, std::move(onContinue));
    window->show();
    Game::getSoundController()->questComplete();
    return window;
}

PVPWinWindow::PVPWinWindow(int winCount, int multiplier, int myScore, int foeScore, PVPFoePlayer& foe,
                           Callback<> onContinue)
    : PVPResultWindow("pvp_win_content", "pvp_win_title", {myScore, foeScore, winCount}, foe,
                      std::move(onContinue)),
      winCount(winCount),
      multiplier(multiplier)
{
}

void PVPWinWindow::onMade()
{
    PVPResultWindow::onMade();
    cups = part<Clip>("top_anim")->addChild(AnimHelper::waitingAnim("quest", {"idle", "idle_stop"}));
    guests = part<Clip>("center_anim")->addChild(AnimHelper::waitingAnim("pvp_wnd_sh", {"open", "idle"}, 2));
    if (multiplier > 1)
        times = part<Clip>("plus_anim")->addChild(AnimHelper::waitingAnim("pvp_wnd_up", {"st_0"}, 2));
    count->setVisible(false);
}

void PVPWinWindow::onShow()
{
    PVPResultWindow::onShow();
    cups->play();
    guests->play();
    after(2, Callback(this, &PVPWinWindow::dropCount));
}

void PVPWinWindow::dropCount()
{
    // The text has to be set first, because the pivot and the shift below depend on its size.
    setCount(winCount);
    count->alignPivot();
    // With the pivot in the centre, a shift by half the size keeps the number where it was, while
    // scale and rotation work about its middle.
    count->moveTo({count->x() + count->width() / 2, count->y() + count->height() / 2});
    count->setVisible(true);
    tween(count, 1)
        .y(-100, count->y())
        .scale(5, 1)
        .rotation(std::numbers::pi / 6, 0)
        .ease(bounceOut)
        .onComplete(Callback(this,
                             [this] {
                                 if (times)
                                     multiply(2);
                             }))
        .start();
}

void PVPWinWindow::multiply(int to)
{
    times->playSequence(to == 2 ? std::vector<std::string>{"st_0-1", "st_1"}
                                : std::vector<std::string>{"st_1-2", "st_2"});
    // With a winCount of 4, step 2 counts from 4 to 8 and step 3 from 8 to 12.
    tween(1)
        .from(winCount * (to - 1))
        .to(winCount * to)
        .delay(to == 2 ? 0 : 0.3)
        .onUpdate(Callback(this, &PVPWinWindow::setCount))
        .onComplete(
            Callback(this, [this, to] { to == 2 && multiplier == 3 ? multiply(3) : endMultiplying(); }))
        .start();
}

void PVPWinWindow::endMultiplying()
{
    tween(times, 1).delay(0.5).alpha(0).onComplete(Callback(times.get(), &ClipAnim::stop)).start();
}

void PVPWinWindow::setCount(double value)
{
    count->setText("x" + std::to_string(std::lround(value)));
}

}

#include "gui/windows/pvp/PVPLoseWindow.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "otherutils/AnimHelper.h"
#include "userData/pvp/UserPVPData.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

Ref<PVPLoseWindow> PVPLoseWindow::of(int myScore, int foeScore, PVPFoePlayer& foe, Callback<> onContinue)
{
    auto window = make<PVPLoseWindow>(myScore, foeScore, foe, std::move(onContinue));
    window->show();
    Game::getSoundController()->playChestOpen();
    return window;
}

int PVPLoseWindow::leadOf(int myScore, int foeScore)
{
    if (myScore == 0)
        return foeScore > 0 ? UserPVPData::PVP_MAX_LILIES : 0;
    const double lead = std::ceil(10.0 * (foeScore - myScore) / myScore);
    return static_cast<int>(std::clamp<double>(lead, 0, UserPVPData::PVP_MAX_LILIES));
}

PVPLoseWindow::PVPLoseWindow(int myScore, int foeScore, PVPFoePlayer& foe, Callback<> onContinue)
    : PVPResultWindow("pvp_lose_content", "pvp_lose_title", {myScore, foeScore, -leadOf(myScore, foeScore)},
                      foe, std::move(onContinue))
{
}

void PVPLoseWindow::onMade()
{
    PVPResultWindow::onMade();
    dragon = part<Clip>("anim")->addChild(AnimHelper::waitingAnim("pvp_wnd_dr", {"open", "idle"}, 2));
    dragon->setScaleX(-dragon->scaleX());
}

void PVPLoseWindow::onShow()
{
    PVPResultWindow::onShow();
    dragon->play();
}

}

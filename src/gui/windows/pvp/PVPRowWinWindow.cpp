/*
 * Builds the window for a run of won duels: two waiting animations are hung into the symbol when
 * it is made and set going when it is shown. Hiding it, by the button or otherwise, runs the
 * continuation, except while the container closes all its windows.
 */
#include "gui/windows/pvp/PVPRowWinWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Ref<PVPRowWinWindow> PVPRowWinWindow::of(Callback<> onContinue)
{
    auto window = make<PVPRowWinWindow>(std::move(onContinue));
    window->show();
    return window;
}

PVPRowWinWindow::PVPRowWinWindow(Callback<> onContinue)
    : CommonWindow($clip("pvp_row_win_content"), {.params = {.contentScale = 0.5}}),
      onContinue(std::move(onContinue))
{
}

void PVPRowWinWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("txt_title")->setShrinkingText($("pvp_row_win_title"));
    part<ClipText>("btn.txt")->setShrinkingText($("next"));
    part<Clip>("btn")->setOnClickCallback(Callback(this, [this] { hide(); }));
    cups = part<Clip>("top_anim")->addChild(AnimHelper::waitingAnim("quest", {"idle", "idle_stop"}));
    guests = part<Clip>("center_anim")->addChild(AnimHelper::waitingAnim("pvp_wnd_win", {"open", "idle"}));
}

void PVPRowWinWindow::onShow()
{
    // Both animations were made waiting in onMade, so they stand still until the window is shown.
    cups->play();
    guests->play();
}

void PVPRowWinWindow::onHide()
{
    // The game may be starting anew.
    if (!Game::getMainContainer()->getWindowContainer()->isClosingAll())
        fireOnce(onContinue);
}

}

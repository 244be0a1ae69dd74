#include "gui/windows/LoaderWindow.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/containers/MainContainer.h"
#include "platform/tween/DelayedCalls.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double DELAY = 1;
PerLoad<Ref<LoaderWindow>> overlay;
}

void LoaderWindow::show(bool anim)
{
    if (*overlay || !Game::getMainContainer() || !Game::getMainContainer()->getWindowContainer())
        return;
    Ref<Clip> content = make<Clip>();
    if (anim)
        content->addChild($anim("loader"));
    *overlay = make<LoaderWindow>(
        content, CommonWindowOptions{.params = {.contentWidth = 1, .contentHeight = 1}, .needBlur = false});
    (*overlay)->setAlpha(anim ? 1 : 0);
    (*overlay)->CommonWindow::show(false, 0, false);
}

void LoaderWindow::onShow()
{
    setVisible(false);
    after(DELAY, Callback(this, [this] { setVisible(true); }));
}

void LoaderWindow::hide()
{
    if (Ref<LoaderWindow> window = std::exchange(*overlay, nullptr))
        window->CommonWindow::hide(false);
}

Ref<ServerLogsParams> LoaderWindow::getLogParams() const
{
    return nullptr;
}

}

#include "gui/windows/PushNotificationsWindow.h"

#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "global/viral/Viral.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/base/Text.h"
#include "platform/tween/DelayedCalls.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double PERS_SCALE = 3;
constexpr double PERS_WIDTH = 250;
constexpr double PERS_HEIGHT = 400;

}

Ref<PushNotificationsWindow> PushNotificationsWindow::of(Callback<> onGrant, Callback<> onDeny)
{
    *WAS_SHOWED = true;
    auto window = make<PushNotificationsWindow>(onDeny);
    window->btnPlay->setOnClickCallback(Callback(window.get(), [onGrant] { onGrant(); }));
    window->btnExit->setOnClickCallback(Callback(window.get(), [onDeny] { onDeny(); }));
    window->takePlace();
    window->pers->addChild(Settings::getNotificationPers(PERS_SCALE))
        ->whenSettled()
        .then(Callback(window.get(), [self = window.get()] { self->show(false, 0); }));
    return window;
}

PushNotificationsWindow::PushNotificationsWindow(Callback<> onDeny)
    : ShadeWindow($clip("mobile_notification_content"), {.onCloseBtn = std::move(onDeny)})
{
}

void PushNotificationsWindow::onMade()
{
    ShadeWindow::onMade();
    part<ClipText>("title.title")->setShrinkingText($("attention"));
    part<ClipText>("txt_desc")->setShrinkingText($("push_notifications_desc", Viral::getGameName()));
    part<ClipText>("btn_exit.txt")->setShrinkingText(upper($("no")));
    part<ClipText>("btn_play.txt")->setShrinkingText(upper($("yes")));
    for (DisplayObject* later : std::initializer_list<DisplayObject*>{
             title.get(), description.get(), pers.get(), btnPlay.get(), btnExit.get()})
        later->setAlpha(0);
    lockWindow();
}

void PushNotificationsWindow::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    pers->moveTo({area.x / 2 - PERS_WIDTH * PERS_SCALE / 2, area.y - (PERS_HEIGHT - 10) * PERS_SCALE + 100});
    arrangeOkBtn(*btnPlay);
    arrangeOkBtn(*btnExit, true);
}

void PushNotificationsWindow::onShow()
{
    showShades().then(Callback(this, [this] { unlockWindow(); }));
    title->setAlpha(1);
    AnimHelper::showTop({title}, 150);
    showPers(pers.get());
    after(0.2, Callback(this, [this] { showAlpha(); }));
    after(0.4, Callback(this, [this] { showClip(*btnPlay); }));
    after(0.6, Callback(this, [this] { showClip(*btnExit); }));
}

}

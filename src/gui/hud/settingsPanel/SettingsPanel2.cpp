#include "gui/hud/settingsPanel/SettingsPanel2.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipText.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/support/Support.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/NotifyBadge.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/runtime/NativeStage.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/UserSupport.h"

namespace quenbrook {

namespace {

constexpr double ITEMS_GAP = 250;
constexpr double beforeExit = 20;
constexpr double afterRow = 164;
// What the full-screen switch leaves free on phones.
constexpr double switchWidth = 158;
constexpr double answersDelay = 0.2;

}

SettingsPanel2::SettingsPanel2() = default;
SettingsPanel2::~SettingsPanel2() = default;

void SettingsPanel2::draw()
{
    content = $clip("settings_panel_new");
    content->setVisible(false);
    row = Ref(&content->need<Clip>("buttons"));
    auto wire = [this](const char* path, void (AbstractSettingsPanel::*onClick)()) {
        content->need<Clip>(path).setOnClickCallback(Callback(this, [this, onClick] { (this->*onClick)(); }));
    };
    wire("btn_music", &SettingsPanel2::onMusicClick);
    wire("btn_sound", &SettingsPanel2::onSoundClick);
    wire("buttons.btn_tutor", &SettingsPanel2::onInfoClick);
    wire("buttons.btn_connect", &SettingsPanel2::onConnect);
    wire("buttons.btn_notifications", &SettingsPanel2::onNotificationsClick);
    wire("buttons.btn_support", &SettingsPanel2::onSupportClick);
    wire("buttons.btn_exit", &SettingsPanel2::onExit);
    for (const char* name : {"btn_tutor", "btn_connect", "btn_notifications", "btn_support", "btn_exit"}) {
        ClipText& text = row->need<ClipText>(std::string(name) + ".text");
        text.setAutoScale(true);
        text.setText($(name));
    }
    if (BUILD_MOBILE)
        return drawForPhone();
    for (const char* name : {"btn_connect", "btn_notifications", "btn_support"})
        removeButton(name);
    content->need<Clip>("btn_fullscreen").setOnDownCallback(Callback(this, [this] { onFullscreenClick(); }));
}

void SettingsPanel2::drawForPhone()
{
    content->need("btn_fullscreen").setVisible(false);
    for (const char* name : {"delimiter", "buttons"})
        content->need(name).setX(content->need(name).x() - switchWidth);
    UserSupport* support = Game::getUser()->getSupport();
    if (!support || !Mobile::getSupport()->isSupported())
        return removeButton("btn_support");
    EventController::addEventListener(Game::getInstance(), UserDataEvent::SUPPORT_UPDATED,
                                      Callback(this, &SettingsPanel2::onSupportUpdate));
    after(answersDelay, Callback(support, &UserSupport::checkAnswers));
}

void SettingsPanel2::removeButton(const char* name)
{
    row->need(name).removeFromParent(true);
}

void SettingsPanel2::show(double time)
{
    if (std::exchange(shown, true))
        return;
    tween.stop();
    // Another player may have come since.
    updateSound();
    content->setVisible(true);
    back->setTouchable(true);
    Game::getSoundController()->playSoundSettinsOpen();
    if (alarm)
        alarm->setShown(false);
    if (inGame)
        return slideTo(0, time);
    Game::getMainContainer()->getHudContainer()->getBottomPanel()->hide().then(Callback(this, [this, time] {
        if (shown)
            slideTo(0, time);
    }));
}

void SettingsPanel2::hide(double time)
{
    if (!std::exchange(shown, false))
        return;
    back->setTouchable(false);
    Game::getSoundController()->playSoundSettinsClose();
    if (alarm)
        alarm->setShown(true);
    slideTo(1, time, Callback(this, [this] {
                content->setVisible(false);
                if (Game::getMainContainer()->getAreaContainer())
                    Game::getMainContainer()->getHudContainer()->getBottomPanel()->show();
            }));
}

void SettingsPanel2::slideTo(double value, double time, Callback<> onComplete)
{
    startIn(tween, quenbrook::tween(time)
                       .from(slide)
                       .to(value)
                       .onUpdate(Callback(this,
                                          [this](double reached) {
                                              slide = reached;
                                              onStageResize();
                                          }))
                       .onComplete(std::move(onComplete)));
}

void SettingsPanel2::toArea()
{
    AbstractSettingsPanel::toArea();
    hide();
    setInRow("btn_connect", true, 1);
    setInRow("btn_exit", false, 0);
    checkBackWidth();
    onStageResize();
}

void SettingsPanel2::toGame()
{
    AbstractSettingsPanel::toGame();
    hide();
    setInRow("btn_connect", false, 0);
    setInRow("btn_exit", true, row->numChildren());
    checkBackWidth();
    onStageResize();
}

void SettingsPanel2::toPVPArea()
{
    AbstractSettingsPanel::toPVPArea();
    hide();
}

void SettingsPanel2::setInRow(const char* name, bool isIn, int index)
{
    auto* button = row->find(name);
    if (!button || button->isDisposed())
        return;
    Ref<DisplayObject> kept(button);
    kept->removeFromParent();
    kept->setVisible(isIn);
    if (isIn)
        row->addChildAt(kept, std::min(index, row->numChildren()));
}

void SettingsPanel2::checkBackWidth()
{
    double end = 0;
    for (int i = 0; i < row->numChildren(); ++i) {
        DisplayObject& button = *row->getChildAt(i);
        end = ITEMS_GAP * i + (button.name() == "btn_exit" ? beforeExit : 0);
        button.setX(end);
    }
    content->need("back").setWidth(row->x() + end + afterRow);
}

void SettingsPanel2::updateSound()
{
    const UserSettings& settings = *Game::getUser()->getSettings();
    content->need("btn_music.red_glass").setVisible(!settings.isMusic());
    content->need("btn_sound.red_glass").setVisible(!settings.isSound());
}

void SettingsPanel2::updateFullscreen()
{
    const bool isNormal = Runtime::current().nativeStage().displayState() == "normal";
    content->need("btn_fullscreen.menu_fullscr_icn").setVisible(isNormal);
    content->need("btn_fullscreen.menu_window_icn").setVisible(!isNormal);
}

void SettingsPanel2::onSupportUpdate(Event& event)
{
    UserSupport* support = Game::getUser()->getSupport();
    if (!support)
        return;
    for (Ref<NotifyBadge>* badge : {&alarm, &supportAlarm})
        if (Ref<NotifyBadge> old = std::exchange(*badge, nullptr))
            old->removeFromParent(true);
    if (event.dataAs<int>() <= 0 || !support->needAlarm)
        return;
    alarm = NotifyBadge::of(*settingsBtn, 0.5);
    alarm->setShown(!shown);
    supportAlarm = NotifyBadge::of(row->need<Clip>("btn_support"));
    supportAlarm->setShown(true);
}

}

#include "gui/hud/HudMoneyPanel.h"

#include "controllers/BankController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/controllers/NotifyController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/containers/DropContainer.h"
#include "gui/windows/bank/BankWindow.h"
#include "otherutils/EventController.h"
#include "platform/base/Value.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

constexpr double countTime = 0.5;
constexpr double hideDelay = 0.3;
constexpr double alarmScale = 1.8;

}

HudMoneyPanel::HudMoneyPanel() = default;
HudMoneyPanel::~HudMoneyPanel() = default;

void HudMoneyPanel::onMade()
{
    Clip::onMade();
    content = addChild($clip("money_panel"));
    content->setScale(BUILD_PHONE ? 0.6 : 0.5);
    content->need<ClipText>("btn_add_money2.text").setText("+");
    content->need<ClipText>("money2").setAutoScale(true);
    for (const char* button : {"btn_add_money2", "chest"})
        content->need<Clip>(button).setOnClickCallback(Callback(this, &HudMoneyPanel::onBank));

    if ((alarm = $anim("bank_icon"))) {
        content->need<Clip>("chest").addChild(alarm);
        alarm->setScale(alarmScale);
        alarm->setVisible(false);
    }
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &HudMoneyPanel::updateAlarm));
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &HudMoneyPanel::onStageResize));
    for (const char* event : {UserDataEvent::UPDATED, DropContainer::DROP_NEW})
        EventController::addEventListener(Game::getInstance(), event,
                                          Callback(this, &HudMoneyPanel::updateMoney));
    updateMoney();
    onStageResize();
}

void HudMoneyPanel::show()
{
    hiding.stop();
    setVisible(true);
}

void HudMoneyPanel::hide()
{
    hiding.stop();
    hiding = after(hideDelay, Callback(this, [this] { setVisible(false); }));
}

void HudMoneyPanel::onBank()
{
    Game::getBankController()->showBank(NotifyController::needChestNotify() ? BankWindow::TAB_TREASURY : -1);
}

void HudMoneyPanel::updateMoney()
{
    ClipText& counter = content->need<ClipText>("money2");
    const int shown = Value(counter.text()).toInt();
    startIn(counting, tween(countTime)
                          .from(shown)
                          .to(Game::getUser()->getMoney2())
                          .onUpdate(Callback(this, [&counter](double value) {
                              counter.setText(std::to_string(static_cast<int>(value)));
                          })));
}

void HudMoneyPanel::updateAlarm()
{
    if (!alarm)
        return;
    const bool isReady = NotifyController::needChestNotify();
    if (isReady && !alarm->visible())
        alarm->gotoAndPlay(ClipAnim::DEFAULT_ANIM);
    alarm->setVisible(isReady);
}

void HudMoneyPanel::onStageResize()
{
    content->setX(Game::getStage()->stageWidth());
}

}

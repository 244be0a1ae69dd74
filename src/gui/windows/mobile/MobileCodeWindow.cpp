#include "gui/windows/mobile/MobileCodeWindow.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "platform/runtime/Timer.h"
#include "swfParser/Builders.h"
#include "userData/MobileCode.h"
#include "userData/UserData.h"

namespace quenbrook {

Ref<MobileCodeWindow> MobileCodeWindow::of(Callback<> onGet, OnUpdateCode onUpdateCode, Callback<> onExit)
{
    auto window = make<MobileCodeWindow>(std::move(onGet), std::move(onUpdateCode), std::move(onExit));
    window->show(true);
    return window;
}

MobileCodeWindow::MobileCodeWindow(Callback<> onGet, OnUpdateCode onUpdateCode, Callback<> onExit)
    : CommonWindow($clip("mobile_code_content"),
                   {.params = {.contentScale = 0.5}, .onCloseBtn = std::move(onExit)}),
      onGet(std::move(onGet)),
      onUpdateCode(std::move(onUpdateCode))
{
}

void MobileCodeWindow::onMade()
{
    CommonWindow::onMade();
    drawTexts();
    auto toStore = [this] {
        hide();
        onGet();
    };
    CommonButton::text("", CommonButtonType::GREEN, Callback(this, toStore))
        ->replaceClip(getContent(), "btn_0");
    getContent().need("btn_0").setScale(1.25);
    part("google_play_txt")->setTouchable(false);
    listen(true);
}

void MobileCodeWindow::drawTexts()
{
    const std::pair<const char*, const char*> texts[] = {
        {"title", "code_window_top"},     {"desc", "code_window_title"},
        {"text_0", "code_window_text_0"}, {"text_1", "code_window_text_1"},
        {"text_2", "code_window_text_2"}, {"code.desc", "code_window_desc"}};
    for (auto [name, key] : texts)
        part<ClipText>(name)->setShrinkingText($(key));
    code->setShrinkingText("");
    timeLeft->setShrinkingText("");
}

void MobileCodeWindow::listen(bool value)
{
    const Listener tick = Callback(this, &MobileCodeWindow::onTick);
    if (value)
        GameTimer::getTimer()->addEventListener(Timer::TIMER, tick);
    else
        GameTimer::getTimer()->removeEventListener(Timer::TIMER, tick);
}

void MobileCodeWindow::onTick()
{
    const MobileCode& own = Game::getUser()->getMobileCode();
    if (own.getTimeLeft() > 0) {
        code->setText(own.getCode());
        timeLeft->setText($("code_window_time_left", TextFormating::getNumericTime(own.getTimeLeft())));
        return;
    }
    timeLeft->setText("loading...");
    listen(false);
    onUpdateCode(Callback(this, &MobileCodeWindow::onFreshCode));
}

void MobileCodeWindow::onFreshCode()
{
    if (Game::getUser()->getMobileCode().getTimeLeft() > 0) {
        listen(true);
        onTick();
        return;
    }
    code->setText($("code_window_mobile_no_code"));
    timeLeft->setVisible(false);
}

void MobileCodeWindow::onHide()
{
    listen(false);
}

}

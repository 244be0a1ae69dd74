#include "gui/windows/RateUsWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/CustomTextInput.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/MobileSystemSettingsKeys.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double CONTENT_SCALE = 0.65;
constexpr double PICTURE_SCALE = 3.66;
constexpr int LONGEST_MESSAGE = 300;

std::string starName(int number)
{
    return "star_" + std::to_string(number);
}

}

Ref<RateUsWindow> RateUsWindow::of(OnSend onSend, OnBadRateSend onBadRateSend, Callback<> onExit)
{
    if (BUILD_MOBILE && !Game::hasNetwork())
        return nullptr;
    *WAS_SHOWED = true;
    auto window = make<RateUsWindow>(std::move(onSend), std::move(onBadRateSend), std::move(onExit));
    window->show(true);
    return window;
}

RateUsWindow::RateUsWindow(OnSend onSend, OnBadRateSend onBadRateSend, Callback<> onExit)
    : CommonWindow($clip("rate_us_content"),
                   {.params = {.contentScale = CONTENT_SCALE}, .onCloseBtn = std::move(onExit)}),
      onSend(std::move(onSend)),
      onBadRateSend(std::move(onBadRateSend))
{
}

RateUsWindow::~RateUsWindow() = default;

void RateUsWindow::onMade()
{
    CommonWindow::onMade();
    part("frame")->setTouchable(false);
    title->setShrinkingText($("rate_window_title"));
    drawStars();
    drawForm();

    dragon = $anim("dragon1", {}, "idle_2");
    dragon->setScale(1.7);
    dragon->setTouchable(false);
    dragon->moveTo({500, 670});
    getContent().addChild(dragon);

    button =
        CommonButton::text($("rate_us_rate"), CommonButtonType::GREEN, Callback(this, &RateUsWindow::rate));
    button->setWidth(400);
    button->setScale(1.5);
    button->moveTo({190, 830});
    button->setAlpha(0);
    getContent().addChild(button);
}

void RateUsWindow::drawStars()
{
    stars->need<ClipText>("desc").setShrinkingText($("rate_window_text"));
    auto& picture = stars->need<Clip>("img");
    SpriteUtils::removeAllChilds(&picture);
    picture.addChild(ClipLoader::of("img/rateus_bg.png", PICTURE_SCALE));
    for (int number = 1; number <= NORM_RATE; ++number) {
        auto& star = stars->need<Clip>(starName(number));
        star.need("rateus_star").setVisible(false);
        star.setOnClickCallback(Callback(this, [this, number] { choose(number); }));
    }
}

void RateUsWindow::drawForm()
{
    form->setVisible(false);
    form->need<ClipText>("email_name").setShrinkingText($("rate_window_email"));
    form->need<ClipText>("message_name").setShrinkingText($("rate_window_message"));
    inputEmail = make<CustomTextInput>(form->need<ClipText>("email"));
    inputMessage = make<CustomTextInput>(form->need<ClipText>("message"), true);
    inputMessage->setMaxChars(LONGEST_MESSAGE);
}

void RateUsWindow::choose(int number)
{
    count = number;
    for (int each = 1; each <= NORM_RATE; ++each)
        stars->need(starName(each) + ".rateus_star").setVisible(each <= count);
    tween(button, 0.5).alpha(1).start();
}

void RateUsWindow::rate()
{
    Mobile::getSystemUtils()->saveSettings(MobileSystemSettingsKeys::SETTING_RATE_US_COMPLETE, "1");
    if (count >= NORM_RATE) {
        onSend(count);
        hide();
    } else if (count > 0) {
        showForm();
    }
}

void RateUsWindow::showForm()
{
    title->setShrinkingText($("rate_window_title2"));
    stars->setVisible(false);
    dragon->setVisible(false);
    form->setVisible(true);
    button->setText($("send"));
    button->alignContentByWidth();
    button->setOnClickCallback(Callback(this, &RateUsWindow::sendForm));
}

void RateUsWindow::sendForm()
{
    onBadRateSend(count, inputEmail->text(), inputMessage->text());
}

void RateUsWindow::showThanks()
{
    form->setVisible(false);
    stars->setVisible(true);
    for (int number = 1; number <= NORM_RATE; ++number)
        stars->need(starName(number)).setVisible(false);
    stars->need<ClipText>("desc").setShrinkingText($("rate_window_thanks"));
    title->setShrinkingText($("thanks"));
    button->setText($("back_to_game"));
    button->alignContentByWidth();
    button->setOnClickCallback(Callback(this, [this] { hide(); }));
    dragon->setVisible(true);
    tween(dragon, 1).y(dragon->y() - 80).scale(2).start();
}

void RateUsWindow::onHide()
{
    inputEmail->clearFocus();
    inputMessage->clearFocus();
}

}

/*
 * Shows the jackpot sum with an animation, then lets the count, the button and the share option
 * fade in. onMade fills the layout and leaves those parts at alpha 0; onShow brings them in one
 * after another. The share choice is kept only in the visibility of the tick, which a click turns
 * over and onHide reads.
 */
#include "gui/windows/wheel/JackpotWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/viral/Viral.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

namespace quenbrook {

void JackpotWindow::of(int value, Callback<> onClose)
{
    auto window = make<JackpotWindow>(value);
    window->setOnCloseCallback(std::move(onClose));
    window->show();
}

// All of it lies around its middle.
JackpotWindow::JackpotWindow(int value)
    : CommonWindow($clip("jackpot_content"), {.params = {.contentWidth = 1, .contentHeight = 1}}),
      value(value)
{
}

JackpotWindow::~JackpotWindow() = default;

void JackpotWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("count")->setShrinkingText(std::to_string(value));
    drawAnim();
    drawShare();
    button = getContent().addChild(
        CommonButton::text($("receive"), CommonButtonType::GREEN_2, Callback(this, [this] { hide(); })));
    button->setWidth(300);
    button->alignContentByWidth();
    button->setScale(0.75);
    // Half its width to the left puts the button's middle on x = 0, the middle of the content, so
    // its size has to be settled by then.
    button->moveTo({-button->width() / 2, 160});
    for (const Ref<DisplayObject>& later : {count, checker, shareText, Ref<DisplayObject>(button)})
        later->setAlpha(0);
}

void JackpotWindow::drawAnim()
{
    Ref<ClipAnim> anim = part<Clip>("anim")->addChild($anim("jackpot", {}, "idle", false));
    for (const char* bone : {"Cont_1", "Cont_2"})
        anim->replaceBone(bone, $anim("particle_jackpot", {}, "expl"));
    anim->playSequence({"idle", "stop"});
}

void JackpotWindow::drawShare()
{
    part<ClipText>("share_text")->setShrinkingText($("share"));
    Ref<DisplayObject> tick = part("checker.check");
    part<Clip>("checker")->setOnClickCallback(Callback(this, [tick] { tick->setVisible(!tick->visible()); }));
    // Without the viral features the checkbox is hidden, and onHide then takes it for a no, even
    // if the tick itself is visible.
    checker->setVisible(Game::getUser()->isViralAvailable());
    shareText->setVisible(checker->visible());
}

void JackpotWindow::onShow()
{
    double delay = 1.2;
    for (const Ref<DisplayObject>& later : {count, Ref<DisplayObject>(button), checker, shareText}) {
        // The delays are 1.2, 1.3, 1.4 and 1.5 seconds, so the last part is fully there after 2
        // seconds.
        tween(later, 0.5).alpha(1).delay(delay).start();
        delay += 0.1;
    }
}

void JackpotWindow::onHide()
{
    if (checker->visible() && part("checker.check")->visible())
        Viral::jackpot();
}

}

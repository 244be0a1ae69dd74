#include "gui/components/commonButton/ButtonClipOver.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipText.h"
#include "localization/Localization.h"
#include "platform/base/IdentityMap.h"
#include "platform/display/Filter.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Timeline.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double disarmAfter = 3;
constexpr double squashStep = 0.075;

// Of objects being squashed.
PerRun<IdentityMap<DisplayObject, TweenHandle>> squashed;

Ref<ColorMatrixFilter> saturated(double change)
{
    Ref<ColorMatrixFilter> filter = make<ColorMatrixFilter>();
    filter->adjustSaturation(change);
    return filter;
}

}

void ButtonClipOver::onSomeTouch(DisplayObject& object)
{
    if (squashed->has(object))
        return;
    Point scale{object.scaleX(), object.scaleY()};
    Timeline timeline;
    for (Point factor : {Point{1.02, 0.9}, Point{0.9, 1.05}, Point{1.02, 0.9}, Point{1, 1}})
        timeline.append(tween(object, squashStep).scaleX(scale.x * factor.x).scaleY(scale.y * factor.y));
    timeline.onComplete(Callback(&object, [&object, scale] {
        object.setScaleX(scale.x);
        object.setScaleY(scale.y);
        squashed->remove(object);
        if (auto* button = dynamic_cast<ButtonClipOver*>(&object))
            button->onClickAnimComplete(*button);
    }));
    squashed->set(object, timeline.play());
}

void ButtonClipOver::endSquash(DisplayObject& object)
{
    if (const TweenHandle* squash = squashed->find(object))
        TweenHandle(*squash).finish();
}

void ButtonClipOver::onUp(const Touch* touch, const TouchEvent& event)
{
    if (locked)
        return;
    if (needTouchAnimation)
        onSomeTouch(*this);
    if (state() != STATE_DOWN)
        return;
    onOut(touch);
    if (doubleConfirm && !firstClicked) {
        askForSecondTap();
    } else {
        disarming.stop();
        firstClicked = false;
        if (getOnClickCallback()) {
            if (event.touches.size() > 1)
                return;
            getOnClickCallback()(*this, touch);
        }
    }
    if (isNavigation())
        Game::getSoundController()->playSoundClickNavi();
}

void ButtonClipOver::askForSecondTap()
{
    firstClicked = true;
    disarming = after(disarmAfter, Callback(this, [this] { firstClicked = false; }));
    if (!stage())
        return;
    Ref<Clip> hint = $clip("second_tap_to_continue");
    hint->setTouchable(false);
    ClipText& text = hint->need<ClipText>("text");
    text.setAutoScale(true);
    text.setText($("second_tap_to_continue"));
    hint->moveTo(localToGlobal({0, 0}) + doubleConfirmPoint);
    stage()->addChild(hint);
    tween(*hint, 2)
        .alpha(0.3)
        .y(hint->y() - 200)
        .onComplete(Callback(hint.get(), [hint = hint.get()] { hint->removeFromParent(true); }))
        .start();
}

// Their names tell what they do.
bool ButtonClipOver::isNavigation() const
{
    for (const char* part : {"bookmark", "navi", "left", "right", "top", "bottom"})
        if (name().find(part) != std::string::npos)
            return true;
    return false;
}

void ButtonClipOver::onDown(const Touch* touch)
{
    if (!locked)
        ButtonClip::onDown(touch);
}

void ButtonClipOver::onOver(const Touch* touch)
{
    ButtonClip::onOver(touch);
    if (!BUILD_MOBILE && !locked && buttonMode())
        setFilter(HOVER_FILTER());
}

void ButtonClipOver::onOut(const Touch* touch)
{
    if (!BUILD_MOBILE && !locked && touchable())
        setFilter(nullptr);
    ButtonClip::onOut(touch);
}

void ButtonClipOver::lock(Locked look)
{
    locked = true;
    if (look == Locked::HIDDEN)
        return setVisible(false);
    if (look == Locked::GREY)
        setFilter(LOCK_FILTER());
    setButtonMode(false);
}

void ButtonClipOver::unlock()
{
    locked = false;
    setVisible(true);
    setFilter(nullptr);
    setButtonMode(true);
    setTouchable(true);
}

void ButtonClipOver::setLock(bool value, Locked look)
{
    if (value)
        lock(look);
    else
        unlock();
}

Ref<ColorMatrixFilter> ButtonClipOver::LOCK_FILTER()
{
    return saturated(-0.7);
}

Ref<ColorMatrixFilter> ButtonClipOver::SEPIA_FILTER()
{
    return saturated(-0.8);
}

Ref<ColorMatrixFilter> ButtonClipOver::HOVER_FILTER()
{
    Ref<ColorMatrixFilter> filter = make<ColorMatrixFilter>();
    filter->adjustBrightness(0.1);
    return filter;
}

}

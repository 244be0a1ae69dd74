#include "customDisplayObjects/ClipCommon.h"

#include "global/logs/Log.h"
#include "otherutils/EventController.h"
#include "platform/display/Pointer.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/TweenEngine.h"

namespace quenbrook {

void ClipCommon::setCallback(OnTouch& slot, OnTouch callback)
{
    if (isDisposed() || callback == slot)
        return;
    slot = std::move(callback);
    updateListeners();
}

void ClipCommon::setButtonMode(bool value)
{
    if (isButton == value)
        return;
    isButton = value;
    updateListeners();
}

void ClipCommon::updateListeners()
{
    if (isDisposed())
        return;
    Listener listener = Callback(this, &ClipCommon::onTouch);
    if (isButton || onClickCallback || onDownCallback || onOverCallback || onOutCallback ||
        onLongClickCallback)
        EventController::addEventListener(this, TouchEvent::TOUCH, listener);
    else
        EventController::removeEventListener(this, TouchEvent::TOUCH, listener);
}

void ClipCommon::onTouch(TouchEvent& event)
{
    const Touch* touch = event.getTouch(*this);
    if (!touch || touch->phase == TouchPhase::Ended || touch->phase == TouchPhase::Began)
        longClick.stop();
    if (!touch) {
        if (present != STATE_UP)
            onOut(nullptr);
        return;
    }
    if (touch->phase == TouchPhase::Ended) {
        // Something may have begun to open by itself while the finger was down.
        if (const Stage* top = stage(); !top || top->touchable())
            return onUp(touch, event);
        if (present != STATE_UP)
            onOut(touch);
        return;
    }
    bool began = touch->phase == TouchPhase::Began;
    if (present == STATE_UP && (began || touch->phase == TouchPhase::Hover))
        onOver(touch);
    if (began)
        onDown(touch);
}

void ClipCommon::onOver(const Touch* touch)
{
    present = STATE_OVER;
    applyCursor(touch);
    onOverCallback(*this, touch);
}

void ClipCommon::onDown(const Touch* touch)
{
    if (present != STATE_OVER)
        return;
    present = STATE_DOWN;
    if (onLongClickCallback)
        longClick = after(LONG_CLICK_DELAY, Callback(this, [this, touch = *touch] { onLongClick(&touch); }));
    onDownCallback(*this, touch);
}

void ClipCommon::onLongClick(const Touch* touch)
{
    if (present != STATE_DOWN)
        return;
    log("setOnLongClickCallback");
    onLongClickCallback(*this, touch);
}

void ClipCommon::onUp(const Touch* touch, const TouchEvent&)
{
    if (present != STATE_DOWN)
        return;
    onOut(touch);
    onClickCallback(*this, touch);
}

void ClipCommon::onOut(const Touch* touch)
{
    present = STATE_UP;
    applyCursor(touch);
    onOutCallback(*this, touch);
}

void ClipCommon::applyCursor(const Touch*)
{
    Pointer::setHand(isButton && present == STATE_OVER);
}

void ClipCommon::setHitRect(int dLeft, int dRight, int dTop, int dBottom)
{
    Rectangle bounds = getBounds(this);
    setHitDelta(Rectangle{bounds.x - dLeft, bounds.y - dTop, bounds.width + dLeft + dRight,
                          bounds.height + dTop + dBottom});
}

void ClipCommon::setHitDelta(std::optional<Rectangle> dRect)
{
    deltaRect = dRect;
}

DisplayObject* ClipCommon::hitTest(Point localPoint)
{
    if (!mayBeHit(localPoint))
        return nullptr;
    if (!deltaRect)
        return Sprite::hitTest(localPoint);
    return getBounds(this).united(*deltaRect).contains(localPoint) ? this : nullptr;
}

bool ClipCommon::isVisibleOnStage() const
{
    Stage* top = stage();
    return top && getBounds(top).intersects({0, 0, double(top->stageWidth()), double(top->stageHeight())});
}

std::string ClipCommon::toString() const
{
    return name().empty() ? "object" : name();
}

void ClipCommon::dispose()
{
    if (isDisposed())
        return;
    // Whoever followed the press hears that it is over.
    Sprite::dispose();
    longClick.stop();
    if (present != STATE_UP)
        onOut(nullptr);
    TweenEngine::current().stopAll(*this);
}

}

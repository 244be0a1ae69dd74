#pragma once

#include "customDisplayObjects/ButtonClip.h"
#include "gui/components/commonButton/Locked.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

class ColorMatrixFilter;

// Every button that comes from layout data.
class ButtonClipOver : public ButtonClip {
public:
    using OnAnimated = Callback<ButtonClipOver&>;

    void lock(Locked look);
    void unlock();
    void setLock(bool value, Locked look);
    void setEnabled(bool value, Locked look) { setLock(!value, look); }
    bool isLocked() const { return locked; }

    // The first tap only asks for a second one within 3 s. The text that asks may be moved.
    void setDoubleConfirm(bool value) { doubleConfirm = value; }
    void setDoubleConfirmPoint(Point offset) { doubleConfirmPoint = offset; }

    void setNeedTouchAnimation(bool value) { needTouchAnimation = value; }
    void setOnClickAnimCallback(OnAnimated callback) { onClickAnimComplete = std::move(callback); }
    const OnAnimated& getOnClickAnimCallback() const { return onClickAnimComplete; }

    // Squashes anything that was touched, once at a time.
    static void onSomeTouch(DisplayObject& object);
    // At once, for whoever wants to know its size.
    static void endSquash(DisplayObject& object);

    // New ones at each call, since filters can't be shared.
    static Ref<ColorMatrixFilter> LOCK_FILTER();
    static Ref<ColorMatrixFilter> HOVER_FILTER();
    static Ref<ColorMatrixFilter> SEPIA_FILTER();

protected:
    void onUp(const Touch* touch, const TouchEvent& event) override;
    void onDown(const Touch* touch) override;
    void onOver(const Touch* touch) override;
    void onOut(const Touch* touch) override;

private:
    void askForSecondTap();
    bool isNavigation() const;

    bool locked = false;
    bool needTouchAnimation = true;
    bool doubleConfirm = false;
    bool firstClicked = false;
    Point doubleConfirmPoint;
    TweenHandle disarming;
    OnAnimated onClickAnimComplete;
};

}

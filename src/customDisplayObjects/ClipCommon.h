#pragma once

#include "platform/display/Sprite.h"
#include "platform/display/Touch.h"
#include "platform/tween/TweenHandle.h"

namespace quenbrook {

// A container that reports taps, presses and hovering.
class ClipCommon : public Sprite {
public:
    // The touch is none when it was lost or the clip was disposed.
    using OnTouch = Callback<ClipCommon&, const Touch*>;

    enum State { STATE_UP = 1, STATE_OVER, STATE_DOWN };

    // Seconds.
    static constexpr double LONG_CLICK_DELAY = 1;

    // A tap runs over, down, out, click, in this order. A press that ends elsewhere clicks, too, and so
    // does the release of a long click.
    void setOnClickCallback(OnTouch callback) { setCallback(onClickCallback, std::move(callback)); }
    void setOnDownCallback(OnTouch callback) { setCallback(onDownCallback, std::move(callback)); }
    void setOnOverCallback(OnTouch callback) { setCallback(onOverCallback, std::move(callback)); }
    void setOnOutCallback(OnTouch callback) { setCallback(onOutCallback, std::move(callback)); }
    void setOnLongClickCallback(OnTouch callback) { setCallback(onLongClickCallback, std::move(callback)); }
    const OnTouch& getOnClickCallback() const { return onClickCallback; }

    // Shows the hand cursor.
    bool buttonMode() const { return isButton; }
    void setButtonMode(bool value);

    // From now on the whole of the present bounds takes touches, gaps included, with a margin around them.
    void setHitRect(int dLeft, int dRight, int dTop, int dBottom);
    // The same with a rectangle in the clip's own space; none gives the touches back to the children.
    void setHitDelta(std::optional<Rectangle> dRect);
    DisplayObject* hitTest(Point localPoint) override;

    bool isVisibleOnStage() const;

    // For tweens of the scale as a whole.
    double tweenScale() const { return scale(); }
    void setTweenScale(double value) { setScale(value); }

    std::string toString() const;

    void dispose() override;

protected:
    State state() const { return present; }

    virtual void onDown(const Touch* touch);
    virtual void onLongClick(const Touch* touch);
    virtual void onUp(const Touch* touch, const TouchEvent& event);
    virtual void onOut(const Touch* touch);
    virtual void onOver(const Touch* touch);
    virtual void applyCursor(const Touch* touch);
    // Listens to touches while anybody wants to know about them.
    virtual void updateListeners();

private:
    void setCallback(OnTouch& slot, OnTouch callback);
    void onTouch(TouchEvent& event);

    OnTouch onClickCallback;
    OnTouch onDownCallback;
    OnTouch onOverCallback;
    OnTouch onOutCallback;
    OnTouch onLongClickCallback;
    State present = STATE_UP;
    bool isButton = false;
    std::optional<Rectangle> deltaRect;
    TweenHandle longClick;
};

}

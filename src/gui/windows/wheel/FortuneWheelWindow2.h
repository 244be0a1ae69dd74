#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ShadeWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"

namespace quenbrook {

class FreeSpinRing;
class UserOfferWF;
class WheelSlots;

// The wheel of fortune: one spin is free now and then, others cost tickets. The server has decided what is
// won before the wheel turns.
class FortuneWheelWindow2 : public ShadeWindow {
public:
    // None for a player without a wheel. It shows once its character is there.
    static FortuneWheelWindow2* of();

    explicit FortuneWheelWindow2(UserOfferWF& offer);

protected:
    ~FortuneWheelWindow2() override;

    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void onHide() override;

private:
    // No finger and no back key, while something is decided.
    void setLocked(bool value);

    void drawTexts();
    void drawJackpots();
    void drawWheel();
    void showParts();
    void showWheel();

    void onDataUpdate();
    void onTick();
    void updateSpinButton();
    void updateTimeTexts();
    void updateAdButton();
    void setPulsing(bool value);
    void showLadder();

    void spin();
    void onRefused();
    void roll();
    void onRolled(int slot);
    void takePrize(int slot);
    void flyPrize(int slot);

    Ref<UserOfferWF> offer;
    Ref<Clip> title = part<Clip>("title");
    Ref<Clip> counter = part<Clip>("counter");
    Ref<ButtonClipOver> adButton = part<ButtonClipOver>("counter.btn");
    Ref<Clip> timeTexts = part<Clip>("texts");
    Ref<Clip> info = part<Clip>("info");
    Ref<Clip> wheel = part<Clip>("wheel");
    Ref<ButtonClipOver> spinButton = part<ButtonClipOver>("wheel.center.btn");
    Ref<Clip> pers = part<Clip>("pers_icon");
    Ref<WheelSlots> slots;
    Ref<FreeSpinRing> ring;

    // Its parts still come in.
    bool isOpening = true;
    // From the tap on the button until the wheel rests.
    bool isRolling = false;
    // Counters on the screen wait until the prize is seen.
    bool isHoldingUpdates = false;
    bool areTimeTextsShown = false;
    TweenHandle pulsing;
    TweenHandle adFading;
};

}

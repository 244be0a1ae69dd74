/*
 * A window that shows one jackpot sum and offers to share it; of() makes and shows it in one step.
 */
#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class CommonButton;

// Celebrates the jackpot of the wheel, which the player has already.
class JackpotWindow : public CommonWindow {
public:
    static void of(int value, Callback<> onClose);

    explicit JackpotWindow(int value);

protected:
    ~JackpotWindow() override;

    void onMade() override;
    void onShow() override;
    void onHide() override;

private:
    void drawAnim();
    void drawShare();

    const int value;
    // Looked up right after the base class is constructed, so CommonWindow must have its content
    // by then.
    Ref<DisplayObject> count = part("count");
    Ref<DisplayObject> checker = part("checker");
    Ref<DisplayObject> shareText = part("share_text");
    // Empty until onMade adds the button.
    Ref<CommonButton> button;
};

}

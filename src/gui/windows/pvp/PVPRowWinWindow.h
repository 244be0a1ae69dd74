/*
 * Declares a window with two animations that keeps a continuation until it is hidden.
 */
#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class ClipAnim;

// Seven duels in a row are won.
class PVPRowWinWindow : public CommonWindow {
public:
    static Ref<PVPRowWinWindow> of(Callback<> onContinue);

    explicit PVPRowWinWindow(Callback<> onContinue);

protected:
    void onMade() override;
    void onShow() override;
    void onHide() override;

private:
    Callback<> onContinue;
    // Both are empty until onMade fills them, and onShow relies on that.
    Ref<ClipAnim> cups;
    Ref<ClipAnim> guests;
};

}

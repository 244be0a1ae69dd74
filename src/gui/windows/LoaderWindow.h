#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// Covers the screen while the player waits for the server, the store or an advert. There is one at most, and
// it never counts as a window. Short waits show nothing.
class LoaderWindow : public CommonWindow {
public:
    // Without the animation it is invisible.
    static void show(bool anim = false);
    static void hide();

    using CommonWindow::CommonWindow;

    bool isOverlay() const override { return true; }
    Ref<ServerLogsParams> getLogParams() const override;

protected:
    double backAlpha() const override { return 2 / 3.0; }
    void onShow() override;
};

}

#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// Somebody of the game tells something.
class PersWindow : public CommonWindow {
public:
    static Ref<PersWindow> ofBigWindow(int personId, const std::string& title, const std::string& text,
                                       Callback<> onClose = {});

    using CommonWindow::CommonWindow;
};

}

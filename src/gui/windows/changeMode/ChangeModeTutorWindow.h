#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// Tells how the mode of a place is changed.
class ChangeModeTutorWindow : public CommonWindow {
public:
    static Ref<ChangeModeTutorWindow> of();

    ChangeModeTutorWindow();

protected:
    void onMade() override;
};

}

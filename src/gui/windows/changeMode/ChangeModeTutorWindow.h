#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// Tells once how the rules of a place are changed.
class ChangeModeTutorWindow : public CommonWindow {
public:
    static void of(Callback<> onClose);
};

}

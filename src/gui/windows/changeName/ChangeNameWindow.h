#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// The player's name and picture.
class ChangeNameWindow : public CommonWindow {
public:
    static void of();
};

}

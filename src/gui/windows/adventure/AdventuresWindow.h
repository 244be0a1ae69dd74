#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// The boxes of side stories.
class AdventuresWindow : public CommonWindow {
public:
    static void of();
};

}

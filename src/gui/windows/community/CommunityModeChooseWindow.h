#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class CommunityModeChooseWindow : public CommonWindow {
public:
    static void of();
};

}

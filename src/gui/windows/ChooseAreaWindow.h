#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class ChooseAreaWindow : public CommonWindow {
public:
    static void of();
};

}

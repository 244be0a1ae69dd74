#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class BankWindow : public CommonWindow {
public:
    static constexpr int TAB_BANK = 0;
    static constexpr int TAB_TREASURY = 1;
};

}

#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// What a VIP status brings, and its prices.
class VipWindow : public CommonWindow {
public:
    static void of();
};

}

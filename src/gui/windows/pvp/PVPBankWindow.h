#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// Sells the coins that duels cost.
class PVPBankWindow : public CommonWindow {
public:
    // The callback runs after a purchase.
    static Ref<PVPBankWindow> of(Callback<> onBought = {}, bool inQueue = false);
};

}

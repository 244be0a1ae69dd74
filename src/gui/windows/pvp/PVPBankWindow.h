#pragma once

#include "gui/windows/bank/ItemBankWindow.h"

namespace quenbrook {

// The coins that duels cost.
class PVPBankWindow : public ItemBankWindow {
public:
    // The callback runs after a purchase.
    static Ref<PVPBankWindow> of(Callback<> onBought = {}, bool inQueue = false);

    explicit PVPBankWindow(Callback<> onBought);

protected:
    void onMade() override;
};

}

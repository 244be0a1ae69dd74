#pragma once

#include "gui/windows/bank/ItemBankWindow.h"

namespace quenbrook {

// The biscuits for which pets train.
class AnimalBankWindow : public ItemBankWindow {
public:
    // The callback runs after a purchase.
    static Ref<AnimalBankWindow> of(Callback<> onBought = {}, bool inQueue = false);

    explicit AnimalBankWindow(Callback<> onBought);

protected:
    void onMade() override;
};

}

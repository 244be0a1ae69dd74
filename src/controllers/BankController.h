#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class BankWindow;

class BankController : public Disposable {
public:
    void showBank(int tab = -1, Callback<BankWindow&> onBankBuy = {});
    void tryToShowTreasury();
};

}

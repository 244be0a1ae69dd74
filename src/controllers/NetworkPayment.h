#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class UserBankItem;

// Buys a pack in the dialog of the network in whose page the game runs. Then the game's server is asked
// whether the payment has arrived.
class NetworkPayment : public Disposable {
public:
    static void start(UserBankItem& pack, Callback<> onComplete, Callback<> onFail);

private:
    // Some networks may never answer.
    void poll();

    int tryCount = 0;
    bool wasAnswered = false;
};

}

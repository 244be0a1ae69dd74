#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class BankWindow;
class UserBankItem;

// Opens the bank, and buys whatever is sold for real money anywhere in the game.
class BankController : public Disposable {
public:
    // `onComplete` runs once the server has credited the pack. A purchase that the player cancels, or that
    // the store or the server refuses, may end without a word.
    void onBuy(UserBankItem& pack, Callback<> onComplete = {}, Callback<> onFail = {});

    // On the tab for gems unless another one is asked for. A bank that is open already goes there. With
    // `onBankBuy` it stays open after a purchase, which this hears of.
    void showBank(int tab = -1, Callback<BankWindow&> onBankBuy = {});
    // When a chest is due.
    void tryToShowTreasury();
    // Told by the window.
    void onHide() { win = nullptr; }

private:
    // The one that is open or waits to be.
    Weak<BankWindow> win;
};

}

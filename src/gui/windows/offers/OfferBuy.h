#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserBankItem;

// How the window of a sale is opened.
struct OfferBuy {
    // Begins the purchase and closes the window, which doesn't wait for it.
    Callback<CommonWindow&, UserBankItem&> onBuy;
    // Only for the close button.
    Callback<> onClose = {};
    bool inQueue = false;

    // For a button that buys this pack.
    Callback<> of(CommonWindow& window, UserBankItem& pack) const;
};

}

#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserBankItem;

// What a pack gives to the buyer's community.
class BankOrderItemInfoWindow : public CommonWindow {
public:
    static void of(UserBankItem& pack, Callback<> onBuy);

    BankOrderItemInfoWindow(UserBankItem& pack, Callback<> onBuy);
    ~BankOrderItemInfoWindow() override;

protected:
    void onMade() override;

private:
    void addButton();

    Ref<UserBankItem> pack;
    Callback<> onBuy;
};

}

#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"

namespace quenbrook {

class ShopItem;
class Value;

// Sells the coins that duels cost, in three packs.
class PVPBankWindow : public CommonWindow {
public:
    // The callback runs after a purchase.
    static Ref<PVPBankWindow> of(Callback<> onBought = {}, bool inQueue = false);

    PVPBankWindow(Ref<Clip> content, Callback<> onBought);

protected:
    void onMade() override;

private:
    void drawPack(int number, ShopItem* pack);
    void updateMoney();
    void buy(ShopItem& pack);
    void onReply(const Value& reply);

    Callback<> onBought;
    Ref<ClipText> money = part<ClipText>("money");
};

}

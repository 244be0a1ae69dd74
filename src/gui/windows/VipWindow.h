#pragma once

#include "gui/components/CommonWindow.h"

#include <vector>

namespace quenbrook {

class Item;
class UserBankItem;
class UserBuff;

// What a VIP status brings at each of its levels, and the way to buy one.
class VipWindow : public CommonWindow {
public:
    static void of(bool inQueue = false, Callback<> afterBuy = {});

    explicit VipWindow(Callback<> afterBuy);
    ~VipWindow() override;

protected:
    void onMade() override;

private:
    void drawCard(size_t level);
    void select(size_t level);
    void drawRow(size_t row, size_t level);
    void drawButton(size_t level);
    void buy(UserBankItem& pack);

    // Gold, silver, bronze.
    std::vector<Ref<Item>> vips;
    // The status that the player has.
    Ref<UserBuff> currentVipBuff;
    Callback<> afterBuy;
    Ref<Clip> bottom = part<Clip>("bottom");
};

}

#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class Item;
class ShopItem;

// Sells one pack of a boost, to be used at once.
class BoostAddWindow : public CommonWindow {
public:
    // None while one is open, and for a boost that nobody sells.
    static Ref<BoostAddWindow> of(Item& item, Callback<> onBuy, Callback<> onClose = {});

    BoostAddWindow(ShopItem& offer, Callback<> onBuy);

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    ~BoostAddWindow() override;

    void onMade() override;
    void onHide() override;

private:
    void drawButton();
    void buy();

    Ref<ShopItem> offer;
    Callback<> onBuy;
};

}
